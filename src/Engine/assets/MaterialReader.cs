using System.Numerics;

namespace Velmora.Engine;

/// <summary>Reads materials: the attributes <c>shader</c>, <c>queue</c> and <c>keywords</c>, and any other as a setting of the shader.</summary>
internal static class MaterialReader
{
    public static Material Read(Element element)
    {
        Material material = new(element["shader"] ?? "surface");
        if (Shader.Find(material.Shader) == null)
        {
            element.Place.Report($"there is no shader '{material.Shader}'.");
        }
        foreach (ElementAttribute attribute in element.Attributes)
        {
            try
            {
                Set(material, attribute.Name, attribute.Value);
            }
            catch (FormatException failure)
            {
                attribute.Place.Report($"{attribute.Name}: {failure.Message}");
            }
        }
        return material;
    }

    public static ShaderVariants ReadVariants(Element element) => new(element.Children.ConvertAll(Read));

    private static void Set(Material material, string name, string value)
    {
        switch (name)
        {
            case "shader":
                break;
            case "queue":
                material.Queue = (int)ValueText.Parse(value, typeof(int));
                break;
            case "keywords":
                foreach (string keyword in value.Split(';'))
                {
                    material.SetKeyword(keyword, true);
                }
                break;
            case var _ when value.StartsWith('#'):
                Color color = (Color)ValueText.Parse(value, typeof(Color));
                material.SetVector(name, new Vector4(color.R, color.G, color.B, color.A));
                break;
            case var _ when char.IsLetter(value.FirstOrDefault()):
                EngineObject? texture = Resources.Find(value, typeof(Texture));
                material.SetTexture(name, texture != null ? (Texture)texture : throw new FormatException($"there is no Texture '{value}'."));
                break;
            default:
                float[] numbers = [.. value.Split(',').Select(static number => (float)ValueText.Parse(number, typeof(float))), 0f, 0f, 0f];
                material.SetVector(name, new Vector4(numbers));
                break;
        }
    }
}
