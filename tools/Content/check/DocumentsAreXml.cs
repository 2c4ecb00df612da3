using System.Xml;
using System.Xml.Linq;

namespace Velmora.Content.Check;

/// <summary>What operators write for the servers can be read. These files are packaged as they stand.</summary>
internal sealed class DocumentsAreXml : Rule
{
    public override void Check(Findings findings)
    {
        foreach (string folder in (string[])["server", "local/Config"])
        {
            DirectoryInfo documents = new(Path.Combine(findings.SourceFolder, folder));
            foreach (FileInfo document in documents.Exists ? documents.GetFiles("*.xml", SearchOption.AllDirectories) : [])
            {
                try
                {
                    XDocument.Load(document.FullName);
                }
                catch (XmlException fault)
                {
                    findings.Report(Path.GetRelativePath(findings.SourceFolder, document.FullName).Replace('\\', '/'), fault.LineNumber, fault.Message);
                }
            }
        }
    }
}
