using Mono.Cecil;
using Velmora.HotPatch;

if (args is not [string compiled, string woven])
{
    Console.Error.WriteLine("Usage: HotPatch COMPILED.dll WOVEN.dll");
    return 2;
}

using AssemblyDefinition assembly = AssemblyDefinition.ReadAssembly(compiled, new ReaderParameters { ReadSymbols = true });
FreshStatics.Weave(assembly.MainModule);
assembly.Write(woven, new WriterParameters { WriteSymbols = true, DeterministicMvid = true });
return 0;
