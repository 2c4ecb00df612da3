namespace Velmora.Content.Balance;

/// <summary>Writes the texts that differ only by grade and quality, and those that name a level.</summary>
internal static class GradeTexts
{
    public static string Write(Design design, string language, string sourceFolder)
    {
        bool isEnglish = language == "English";
        List<string> lines = [];
        foreach ((Grade grade, Slot slot, Quality quality) in Equipment.All(design))
        {
            PieceName name = design.NameOf(grade, slot, quality)!;
            string pattern = name.Quality != "" ? "{0}" : isEnglish ? quality.English : quality.China;
            string id = Equipment.IdOf(grade.Number, slot, quality.Letter);
            lines.Add($"{id}_Name={pattern.Replace("{0}", isEnglish ? name.English : name.China)}");
            // The shop shows nothing else of a piece; a legend's tip has its level already.
            string level = quality.Price == 0 ? "" : isEnglish ? $"From level {grade.Level}. " : $"{grade.Level}级起可用。";
            lines.Add($"{id}_Desc={level}{(isEnglish ? name.EnglishText : name.ChinaText)}");
        }
        foreach (Map map in design.Maps)
        {
            int level = design.LevelOf(map.Grade);
            lines.Add($"UI_MapChoosePanel_{map.Level}={(isEnglish ? $"{map.English} (level {level})" : $"{map.China}（{level}级）")}");
            lines.Add($"{map.Level}=${{UI_MapChoosePanel_{map.Level}}}");
        }
        // A boss has the same name in each of his grades.
        Dictionary<string, string> texts = File.ReadLines(Path.Combine(sourceFolder, "texts", language, "UiString.txt"))
            .Select(static line => line.Split('=', 2)).Where(static line => line.Length == 2).DistinctBy(static line => line[0]).ToDictionary(static line => line[0], static line => line[1]);
        foreach (Level level in Level.All(design).Where(static level => level.Boss != "" && level.Grade > 1).DistinctBy(static level => (level.Boss, level.Grade)))
        {
            foreach (string part in (string[])["Name", "Desc"])
            {
                lines.Add($"{level.Boss}_{level.Grade}_{part}={texts.GetValueOrDefault($"{level.Boss}_1_{part}", "")}");
            }
        }
        return string.Concat(lines.Select(static line => line + "\r\n"));
    }
}
