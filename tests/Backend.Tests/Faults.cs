namespace Velmora.Backend.Tests;

/// <summary>The ways in which a file can come badly.</summary>
public enum Fault
{
    NotFound,
    NoAnswer,
    CutOff,
    Stalled,
    Dripping,
    WithoutLength,
    Truncated,
    Changed,
}

internal static class Faults
{
    /// <summary>Answers with a file, badly.</summary>
    public static async Task Answer(this Fault fault, Stream connection, string file)
    {
        byte[] whole = File.ReadAllBytes(file), half = whole[..(whole.Length / 2)];
        if (fault != Fault.NoAnswer)
        {
            await UpdateServer.Begin(connection, fault == Fault.NotFound ? 404 : 200, fault switch
            {
                Fault.NotFound => 0,
                Fault.WithoutLength => null,
                Fault.Truncated => half.Length,
                _ => whole.Length,
            });
        }
        switch (fault)
        {
            case Fault.WithoutLength:
                await connection.WriteAsync(whole);
                break;
            case Fault.Changed:
                whole[^1] ^= 1;
                await connection.WriteAsync(whole);
                break;
            case Fault.Truncated or Fault.CutOff:
                await connection.WriteAsync(half);
                break;
            case Fault.Stalled:
                await connection.WriteAsync(half);
                await UntilGone(connection);
                break;
            case Fault.Dripping:
                foreach (byte drop in whole)
                {
                    await connection.WriteAsync(new[] { drop });
                    await Task.Delay(100);
                }
                break;
            case Fault.NoAnswer:
                await UntilGone(connection);
                break;
        }
    }

    private static async Task UntilGone(Stream connection) => _ = await connection.ReadAsync(new byte[1]);
}
