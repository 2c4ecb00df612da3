using System.ComponentModel;
using System.Diagnostics;
using System.Security.Cryptography;

namespace Velmora.Engine;

/// <summary>
/// The key that the credentials are encrypted with, made once. The system's key store holds it; where there is none,
/// and when the game's folder is not the user's own one, it lies in a file that only the user can read.
/// </summary>
internal static class KeyStore
{
    private const int KeySize = 32;
    private static readonly TimeSpan s_timeout = TimeSpan.FromSeconds(10);

    public static byte[] GetKey()
    {
        // An existing key file wins over the key store, since a store that is only sometimes available would change the key.
        string file = $"{Folders.Persistent}/credentials.key";
        if (ReadFile(file) is { } fromFile)
        {
            return fromFile;
        }
        if (Folders.IsUsersOwn && Fetch() is { } fromSystem)
        {
            return fromSystem;
        }
        byte[] key = RandomNumberGenerator.GetBytes(KeySize);
        if (!Folders.IsUsersOwn || !Deposit(key))
        {
            SafeFile.Write(file, OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key);
        }
        return key;
    }

    private static byte[]? ReadFile(string path)
    {
        if (!File.Exists(path))
        {
            return null;
        }
        try
        {
            // Windows has no place for the key, but encrypts it with the user's login.
            byte[] key = File.ReadAllBytes(path);
            key = OperatingSystem.IsWindows() ? ProtectedData.Unprotect(key, null, DataProtectionScope.CurrentUser) : key;
            return key.Length == KeySize ? key : throw new InvalidDataException($"It holds {key.Length} bytes, not {KeySize}.");
        }
        catch (Exception fault)
        {
            SafeFile.SetAside(path, fault.Message);
            return null;
        }
    }

    private static byte[]? Fetch()
    {
        string? text = OperatingSystem.IsMacOS() ? Ask("security", ["find-generic-password", "-s", App.Identifier, "-a", "credentials", "-w"])
            : OperatingSystem.IsLinux() ? Ask("secret-tool", ["lookup", "application", App.Identifier])
            : null;
        byte[] key = new byte[KeySize];
        return text is not null && Convert.FromHexString(text.Trim(), key, out _, out int size) == default && size == KeySize ? key : null;
    }

    /// <summary>Gives the key to the system; false when it did not take it.</summary>
    private static bool Deposit(byte[] key)
    {
        // Both tools get the key as input: arguments can be seen by every user of the machine.
        string text = Convert.ToHexString(key);
        if (OperatingSystem.IsMacOS())
        {
            Ask("security", ["-i"], $"add-generic-password -U -s {App.Identifier} -a credentials -w {text}\n");
        }
        else if (OperatingSystem.IsLinux())
        {
            Ask("secret-tool", ["store", "--label=Velmora", "application", App.Identifier], text);
        }
        return Fetch() is { } kept && kept.AsSpan().SequenceEqual(key);
    }

    /// <summary>What the tool answers, or null when it is not there, fails or does not answer in time.</summary>
    private static string? Ask(string tool, string[] arguments, string input = "")
    {
        try
        {
            // The runtime would look beside the game and in the present folder first, where scripts may have left a file of that name.
            using Process process = Process.Start(new ProcessStartInfo("/usr/bin/env", [tool, .. arguments])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            process.StandardInput.Write(input);
            process.StandardInput.Close();
            if (!process.WaitForExit(s_timeout))
            {
                process.Kill();
                return null;
            }
            return process.ExitCode == 0 ? process.StandardOutput.ReadToEnd() : null;
        }
        catch (Exception failure) when (failure is Win32Exception or IOException)
        {
            return null;
        }
    }
}
