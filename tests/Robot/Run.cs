using System.Diagnostics;
using Velmora.Content;
using Velmora.Content.Publish;

namespace Velmora.Robot;

/// <summary>One step file, played in a fresh home until its end or the first step that does not hold.</summary>
internal sealed class Run(string file)
{
    /// <summary>The folder of the versions that the game's own server offers in this run.</summary>
    public const string Versions = "update";

    /// <summary>The step that each start of the game begins with, once a file has it.</summary>
    public const string Veteran = "veteran";

    private const int LastWords = 25;

    private readonly string _folder = Path.Combine("artifacts", "robot", Path.GetFileNameWithoutExtension(file));
    private readonly List<string> _log = [];
    private readonly Dictionary<string, string> _surroundings = [];
    private string _firstStep = "";

    public bool Play()
    {
        if (Directory.Exists(_folder))
        {
            Directory.Delete(_folder, recursive: true);
        }
        Directory.CreateDirectory(_folder);

        Stopwatch watch = Stopwatch.StartNew();
        string fault = TakeSteps();
        lock (_log)
        {
            File.WriteAllLines(Path.Combine(_folder, "log.txt"), _log);
            Console.WriteLine(fault.Length == 0 ? $"{file} holds ({watch.Elapsed.TotalSeconds:F0} s)" : $"{file}{fault}");
            if (fault.Length > 0 && _log.Count > 0)
            {
                Console.WriteLine("The last that the game said:");
                foreach (string line in _log.TakeLast(LastWords))
                {
                    Console.WriteLine("    " + line);
                }
            }
        }
        return fault.Length == 0;
    }

    private string TakeSteps()
    {
        Game? game = null;
        try
        {
            int number = 0;
            foreach (string line in File.ReadLines(file))
            {
                number++;
                string step = line.Trim();
                if (step.Length == 0 || step.StartsWith('#'))
                {
                    continue;
                }
                (string verb, string rest) = step.IndexOf(' ') is > 0 and int blank ? (step[..blank], step[(blank + 1)..]) : (step, "");
                if (verb == "with")
                {
                    string[] parts = rest.Split(' ', 2);
                    _surroundings[parts[0]] = parts.Length > 1 ? parts[1] : "";
                    continue;
                }
                if (verb == "publish")
                {
                    using SigningKey key = new(Project.SigningKey, Project.Published);
                    new PublishedVersions(Path.Combine(_folder, Versions), key).Publish(Project.Packaged);
                    continue;
                }
                if (verb == Veteran)
                {
                    _firstStep = step;
                    continue;
                }
                string fault = game is null ? Begin(out game) : "";
                Hear($"> {step}");
                fault = fault.Length > 0 ? fault : verb switch
                {
                    "expect-log" => ExpectLog(rest),
                    "no-errors" => Errors(),
                    "restart" => game.End(),
                    _ => game.Take(step),
                };
                if (fault.Length > 0)
                {
                    game.Take("shot fault");
                    return $"({number}): {step}: {fault}";
                }
                if (verb == "restart")
                {
                    game.Dispose();
                    game = null;
                }
            }
            return game?.End() is { Length: > 0 } end ? $": {end}" : "";
        }
        finally
        {
            game?.Dispose();
        }
    }

    private string Begin(out Game game)
    {
        game = new Game(_folder, _surroundings, Hear);
        return _firstStep.Length > 0 ? game.Take(_firstStep) : "";
    }

    private void Hear(string line)
    {
        lock (_log)
        {
            _log.Add(line);
        }
    }

    private string ExpectLog(string text)
    {
        // The game may be about to say it.
        for (int patience = 100; patience > 0; patience--)
        {
            lock (_log)
            {
                // The steps stand there as well, and this one has the text in it.
                if (_log.Exists(line => !line.StartsWith("> ", StringComparison.Ordinal) && line.Contains(text, StringComparison.Ordinal)))
                {
                    return "";
                }
            }
            Thread.Sleep(100);
        }
        return "the log never said so";
    }

    private string Errors()
    {
        lock (_log)
        {
            return _log.Find(line => line.StartsWith("Error: ", StringComparison.Ordinal)) ?? "";
        }
    }
}
