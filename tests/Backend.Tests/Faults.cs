using Microsoft.AspNetCore.Http;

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
    public static async Task Answer(this Fault fault, HttpContext context, string file)
    {
        HttpResponse response = context.Response;
        byte[] whole = File.ReadAllBytes(file), half = whole[..(whole.Length / 2)];
        response.ContentLength = fault switch
        {
            Fault.NotFound => 0,
            Fault.WithoutLength => null,
            Fault.Truncated => half.Length,
            _ => whole.Length,
        };
        switch (fault)
        {
            case Fault.NotFound:
                response.StatusCode = 404;
                break;
            case Fault.WithoutLength:
                await response.Body.WriteAsync(whole);
                break;
            case Fault.Changed:
                whole[^1] ^= 1;
                await response.Body.WriteAsync(whole);
                break;
            case Fault.Truncated:
                await response.Body.WriteAsync(half);
                break;
            case Fault.CutOff:
                await response.Body.WriteAsync(half);
                context.Abort();
                break;
            case Fault.Stalled:
                await response.Body.WriteAsync(half);
                await Task.Delay(Timeout.Infinite, context.RequestAborted);
                break;
            case Fault.Dripping:
                foreach (byte drop in whole)
                {
                    await response.Body.WriteAsync(new[] { drop }, context.RequestAborted);
                    await Task.Delay(100, context.RequestAborted);
                }
                break;
            case Fault.NoAnswer:
                await Task.Delay(Timeout.Infinite, context.RequestAborted);
                break;
        }
    }
}
