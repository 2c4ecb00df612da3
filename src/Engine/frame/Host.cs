using System.ComponentModel;
using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>What the game runs on: a window with its input and picture, or a headless stand-in.</summary>
public abstract class Host
{
    /// <summary>Whether the window is minimised, which pauses the game.</summary>
    public virtual bool IsMinimised { get; protected set; }

    /// <summary>The text that was copied last, here or in another program.</summary>
    public virtual string Clipboard { get; set; } = "";

    /// <summary>Takes in what happened to the window and what the player did since the last frame.</summary>
    public abstract void ReadWindow();

    /// <summary>Shows <see cref="App.Picture"/>.</summary>
    public abstract void Draw();

    /// <summary>Compiles the material's shader ahead of its first use.</summary>
    public virtual void Prepare(Material material)
    {
    }

    /// <summary>Shows a page in the user's browser.</summary>
    internal virtual void OpenPage(Uri page)
    {
        try
        {
            Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Win32Exception failure)
        {
            Log.Error($"'{page}' cannot be shown: {failure.Message}");
        }
    }
}
