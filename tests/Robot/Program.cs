using Velmora.Backend;
using Velmora.Engine;
using Velmora.Robot;

// Plays the real game in a real window, as the step files say that are named.
if (args is [Game.Argument])
{
    // Comes first, since it forgets all that was set before.
    using HeadlessHost? headless = Headless.Begin();
    // Whatever this machine has published is no concern of a test.
    UpdateServer.OwnVersions = Path.GetFullPath(Run.Versions);
    if (Environment.GetEnvironmentVariable("KIND") is { Length: > 0 } kind)
    {
        // The ids of the update servers begin with the kind of build that they are for.
        foreach (string text in (string[])["Local/Config/Build", "Local/Config/Login"])
        {
            Resources.Give(text, new TextAsset(Resources.Load<TextAsset>(text)!.Text.Replace("Out", kind)));
        }
    }
    Player.Begin();
    return headless is null ? Velmora.Desktop.Program.Main() : Headless.Play(headless);
}
int failed = args.Count(file => !new Run(file).Play());
Console.WriteLine($"{args.Length - failed} passed, {failed} failed");
return failed == 0 ? 0 : 1;
