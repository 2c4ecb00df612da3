using Velmora.Bench;

// Prints the figures that we watch, one a line. They are read, never tested. Arguments choose areas: "Update Canvas".
if (StartFigures.RanLaunch(args))
{
    return;
}
Console.SetOut(TextWriter.Null);
foreach (Type area in typeof(Figures).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Figures)) && (args.Length == 0 || Array.Exists(args, type.Name.StartsWith))).OrderBy(type => type.Name))
{
    ((Figures)Activator.CreateInstance(area)!).Measure();
}
