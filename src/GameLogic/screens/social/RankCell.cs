/*
 * Fills one row of the ranking from a RankVo; data of another type leaves the texts as they were.
 */
using System.Globalization;

namespace GameLogic.Screens;

/// <summary>A row of the ranking.</summary>
public class RankCell : SharpScrollCell
{
    private CTextMesh? m_txtRank;
    private CTextMesh? m_txtName;
    private CTextMesh? m_txtLevel;
    private CTextMesh? m_txtGateLv;

    public override void Init()
    {
        base.Init();
        m_txtRank = GetChild<CTextMesh>("txtRank");
        m_txtName = GetChild<CTextMesh>("txtName");
        m_txtLevel = GetChild<CTextMesh>("txtLevel");
        m_txtGateLv = GetChild<CTextMesh>("txtGateLv");
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        if (data is not RankVo row)
        {
            return;
        }
        m_txtRank!.text = row.rank.ToString(CultureInfo.InvariantCulture);
        // A missing name is shown as empty text.
        m_txtName!.text = RichText.Escape(row.name ?? "");
        m_txtLevel!.text = row.level.ToString(CultureInfo.InvariantCulture);
        // The number serves as the key of a text: for gateLevel 12 the row shows what GetUIString
        // returns for "12", not the number directly.
        m_txtGateLv!.text = API.Text.GetUIString(row.gateLevel.ToString(CultureInfo.InvariantCulture));
    }
}
