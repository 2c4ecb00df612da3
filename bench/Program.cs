using Velmora.Bench;

// Prints the figures that we watch, one a line. They are read, never tested. Arguments choose areas: "Update Canvas".
// With "--long" also those that take minutes.
if (StartFigures.RanLaunch(args) || WindowFigures.RanGame(args))
{
    return;
}
// Only figures are for reading, not what the game says.
Console.SetOut(TextWriter.Null);
if (JourneyFigures.Ran(args) || SkillFigures.Ran(args))
{
    return;
}
string[] chosen = Array.FindAll(args, static argument => argument != "--long");
foreach (Type area in typeof(Figures).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Figures)) && (chosen.Length == 0 || Array.Exists(chosen, type.Name.StartsWith))).OrderBy(type => type.Name))
{
    Figures figures = (Figures)Activator.CreateInstance(area)!;
    if (!figures.TakeLong || chosen.Length < args.Length)
    {
        figures.Measure();
    }
}
