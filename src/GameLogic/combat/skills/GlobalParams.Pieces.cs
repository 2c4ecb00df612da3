/*
 * Applies the assist skills' corrections to parameter values and holds the cut-up texts of the
 * fragments. An indexed getter of GlobalParams takes a piece from a ResolveParam, parses it and
 * hands it to the Correct overload of its type, which passes it on to SkillCorrectParam. That
 * class walks through the corrections that MainSkillItem keeps under the key and feeds each result
 * into the next. Both nested classes are pooled and need their Load before they are of use.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace GameLogic.Combat;

public partial class GlobalParams
{
    /// <summary>
    /// Without a SkillCorrectParam, which is the case before Init and after Recycle, the value
    /// comes back unchanged. The same holds for the other overloads.
    /// </summary>
    private bool Correct(string key, bool value) => m_correctParam?.Correct(key, value) ?? value;

    private int Correct(string key, int value) => m_correctParam?.Correct(key, value) ?? value;

    private float Correct(string key, float value) => m_correctParam?.Correct(key, value) ?? value;

    private string Correct(string key, string value) => m_correctParam?.Correct(key, value) ?? value;

    private Vector3 Correct(string key, Vector3 value) => m_correctParam?.Correct(key, value) ?? value;

    /// <summary>What the table says of one fragment, cut at its dashes.</summary>
    public class ResolveParam : IPool
    {
        // All casts of a skill share the pieces.
        private static readonly Dictionary<string, string[]> s_pieces = [];

        /// <summary>
        /// The same array as in s_pieces, so its elements must not be written: other casts read
        /// them too.
        /// </summary>
        private string[] m_params = [];

        public int length => m_params.Length;

        /// <summary>Null where there is none.</summary>
        public string? this[int position] => (uint)position < (uint)length ? m_params[position] : null;

        public void Load(string value)
        {
            if (!s_pieces.TryGetValue(value, out m_params!))
            {
                // Empty pieces are dropped and the later ones move up: "5--3" has "3" at position
                // 1, not 2.
                s_pieces.Add(value, m_params = StringUtils.Split(value, '-', StringSplitOptions.RemoveEmptyEntries));
            }
        }
    }

    /// <summary>What the assist skills of the cast's item change.</summary>
    public class SkillCorrectParam : IPool
    {
        // What a correction does with the value, by its overlapType. Other numbers change nothing.
        private const int ADD = 1, SUBTRACT = 2, ADD_SHARE = 3, MULTIPLY = 4, REPLACE = 5;

        private MainSkillItem? m_mainSkillItem;

        public void Load(MainSkillItem mainSkillItem) => m_mainSkillItem = mainSkillItem;

        /// <summary>
        /// Lets go of the item, so that an idle instance does not hold on to it. All finds nothing
        /// from then on.
        /// </summary>
        public virtual void Recycle() => m_mainSkillItem = null;

        public float Correct(string key, float value)
        {
            // Order matters: 100 with an ADD of 20 and then an ADD_SHARE of 0.5 becomes 180, the
            // other way round 170.
            foreach (SkillCorrInfo correction in All(key))
            {
                value = Overlap(value, correction);
            }
            return value;
        }

        public int Correct(string key, int value)
        {
            foreach (SkillCorrInfo correction in All(key))
            {
                // The fraction is cut off after each correction, not once at the end: 5 with two
                // ADD_SHAREs of 0.5 goes to 7 and then to 10, although 5 * 1.5 * 1.5 is 11.25.
                value = (int)Overlap(value, correction);
            }
            return value;
        }

        public bool Correct(string key, bool value)
        {
            foreach (SkillCorrInfo correction in All(key))
            {
                // Only REPLACE means something for a bool, and the last one wins.
                value = correction.overlapType == REPLACE ? StringUtils.BoolParse(correction.strValue, false) : value;
            }
            return value;
        }

        public string Correct(string key, string value)
        {
            foreach (SkillCorrInfo correction in All(key))
            {
                // As with bools, only REPLACE counts; texts are never joined.
                value = correction.overlapType == REPLACE ? correction.strValue : value;
            }
            return value;
        }

        public Vector3 Correct(string key, Vector3 value)
        {
            foreach (SkillCorrInfo correction in All(key))
            {
                // Works on vecValue. Shares and factors leave a vector unchanged.
                value = correction.overlapType switch
                {
                    ADD => value + correction.vecValue,
                    SUBTRACT => value - correction.vecValue,
                    REPLACE => correction.vecValue,
                    _ => value,
                };
            }
            return value;
        }

        /// <summary>
        /// The span looks straight into the item's list without a copy, so nothing may add to that
        /// list while a Correct loop runs.
        /// </summary>
        private ReadOnlySpan<SkillCorrInfo> All(string key) =>
            m_mainSkillItem is not null && m_mainSkillItem.TryGetCorrInfo(key, out List<SkillCorrInfo>? corrections) ? CollectionsMarshal.AsSpan(corrections) : [];

        private static float Overlap(float value, SkillCorrInfo correction)
        {
            float other = correction.floatValue;
            switch (correction.overlapType)
            {
                case ADD:
                    return value + other;
                case SUBTRACT:
                    return value - other;
                case ADD_SHARE:
                    return value * (1f + other);
                // Has to stand before the general MULTIPLY case. A factor of zero is refused with
                // a warning, while a REPLACE by zero does give zero.
                case MULTIPLY when other == 0f:
                    LogUtils.Warning("Params::OverlapValue Int Dividend cannot be zero!");
                    return value;
                case MULTIPLY:
                    return value * other;
                case REPLACE:
                    return other;
                default:
                    return value;
            }
        }
    }
}
