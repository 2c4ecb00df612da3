namespace Velmora.BasicLib.Utils;

/// <summary>The hash by which events, texts and pools are known: the same in every run and on every device.</summary>
public static class StringHash
{
    public static int Of(string text)
    {
        uint even = 5381;
        uint odd = 5381;
        for (int i = 0; i < text.Length && text[i] != 0; i += 2)
        {
            even = even * 33 ^ text[i];
            if (i + 1 == text.Length || text[i + 1] == 0)
            {
                break;
            }
            odd = odd * 33 ^ text[i + 1];
        }
        return (int)(even + odd * 1566083941);
    }
}
