namespace GameLogic.UI.Effects;

/// <summary>How the colours and the alpha of a sheet lie in its texture.</summary>
public enum AtlasLayout
{
    Origin,
    SplitTwo,
    HorizontalCombine,
    VerticalCombine,
}

/// <summary>Switches of materials.</summary>
public static class MaterialExtension
{
    public const string GrayKeyword = "_GRAY";
    public const string SplitAlphaKeyword = "_SPLITALPHA";
    public const string HorizontalKeyword = "_HORIZONTAL";
    public const string VerticalKeyword = "_VERTICAL";

    private const int FADE_QUEUE = 3000;

    public static bool IsGray(Material? material) => material != null && material.HasKeyword(GrayKeyword);

    public static void SetGray(Material? material, bool isGray)
    {
        if (material != null)
        {
            material.SetKeyword(GrayKeyword, isGray);
            material.SetFloat("_Gray", isGray ? 1f : 0f);
        }
    }

    /// <summary>Says how the material's texture is laid out; what was said before still holds.</summary>
    public static void SetAtlasLayout(Material material, AtlasLayout layout)
    {
        string keyword = layout switch
        {
            AtlasLayout.SplitTwo => SplitAlphaKeyword,
            AtlasLayout.HorizontalCombine => HorizontalKeyword,
            AtlasLayout.VerticalCombine => VerticalKeyword,
            _ => "",
        };
        if (keyword != "")
        {
            material.SetKeyword(keyword, true);
        }
    }

    /// <summary>Lets the surface hide what lies behind it.</summary>
    public static void ToOpaqueMode(Material material) => SetMode(material, "", source: 1, target: 0, fades: false);

    /// <summary>Lets the surface be seen through as much as its alpha says.</summary>
    public static void ToFadeMode(Material material) => SetMode(material, "Transparent", source: 5, target: 10, fades: true);

    private static void SetMode(Material material, string renderType, int source, int target, bool fades)
    {
        material.RenderType = renderType;
        material.SetFloat("_SrcBlend", source);
        material.SetFloat("_DstBlend", target);
        material.SetFloat("_ZWrite", fades ? 0f : 1f);
        material.SetKeyword("_ALPHATEST_ON", false);
        material.SetKeyword("_ALPHABLEND_ON", fades);
        material.SetKeyword("_ALPHAPREMULTIPLY_ON", false);
        material.Queue = fades ? FADE_QUEUE : -1;
    }
}
