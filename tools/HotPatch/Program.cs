using Mono.Cecil;
using Velmora.HotPatch;

if (args is not [string compiled, string woven, string references])
{
    Console.Error.WriteLine("Usage: HotPatch COMPILED.dll WOVEN.dll FOLDER;FOLDER...");
    return 2;
}

using DefaultAssemblyResolver resolver = new();
foreach (string folder in references.Split(';'))
{
    resolver.AddSearchDirectory(folder);
}
using AssemblyDefinition assembly = AssemblyDefinition.ReadAssembly(compiled, new ReaderParameters { ReadSymbols = true, AssemblyResolver = resolver });
FreshStatics.Weave(assembly.MainModule);
// Last, since a slot is named after the method's place among all of its class.
Slots.Weave(assembly.MainModule);
assembly.Write(woven, new WriterParameters { WriteSymbols = true, DeterministicMvid = true });
return 0;
