using System.Security.Cryptography;

namespace Velmora.Backend;

/// <summary>Whose hero it is. Of the password only a salted hash is kept, with the rounds that made it.</summary>
internal sealed record Account(string Name, byte[] Salt, byte[] Hash, int Rounds, long Hero)
{
    private const int NewRounds = 100_000;

    public static Account Make(string name, string password, long hero)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return new Account(name, salt, Digest(password, salt, NewRounds), NewRounds, hero);
    }

    public bool Has(string password) => CryptographicOperations.FixedTimeEquals(Hash, Digest(password, Salt, Rounds));

    private static byte[] Digest(string password, byte[] salt, int rounds) => Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, 32);
}
