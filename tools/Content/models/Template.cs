using System.Globalization;
using System.Numerics;
using System.Text;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>
/// Writes the piece with which templates use a model: an object that shows it, with a collider around it and a child for each
/// attachment, into whose slot things can be put.
/// </summary>
internal static class Template
{
    public static byte[] Write(string key, Model model, string material, Node? collider)
    {
        StringBuilder text = new("<Object>\n");
        bool isFigure = model.Clips.Length > 0;
        text.Append(isFigure ? $"  <FigureRenderer model=\"{key}\"" : $"  <MeshRenderer mesh=\"{key}\"").Append($" material=\"materials/{material}\"/>\n");
        text.Append(isFigure ? "  <AnimationPlayer/>\n  <SimpleAnimationProxy/>\n" : "");
        if (collider is not null)
        {
            float height = collider.Read("height", model.Mesh.Bounds.Max.Y);
            text.Append(CultureInfo.InvariantCulture, $"  <CapsuleCollider center=\"0,{height / 2f:0.###},0\" radius=\"{collider.Read("radius", 0.5f):0.###}\" height=\"{height:0.###}\"/>\n");
            collider.ReportUnread();
        }
        foreach ((string name, _, Vector3 at) in model.Attachments)
        {
            text.Append(CultureInfo.InvariantCulture, $"  <Attachment name=\"{name}\" position=\"{at.X:0.###},{at.Y:0.###},{at.Z:0.###}\"><Slot name=\"{name}\"/></Attachment>\n");
        }
        return Encoding.UTF8.GetBytes(text.Append("</Object>\n").ToString());
    }
}
