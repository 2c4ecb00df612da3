using System.Numerics;

namespace GameLogic.Data;

/// <summary>The kinds of value that a correction has.</summary>
public enum ValueTypes
{
    FLOAT,
    STRING,
    VECTOR3,
    INT,
    BOOL,
}

/// <summary>
/// A correction "valueType,key:overlapType,value". The value is "min?max" for numbers, "x|y|z" for vectors, else a text.
/// </summary>
public class SkillCorrection
{
    /// <summary>The parameter that is corrected.</summary>
    public string key { get; private set; } = "";

    /// <summary>How several corrections of one parameter work together.</summary>
    public int overlapType { get; private set; }

    public float minValue { get; private set; }

    public float maxValue { get; private set; }

    /// <summary>One of <see cref="ValueTypes"/>.</summary>
    public int valueType { get; private set; }

    public string strValue { get; private set; } = "";

    public Vector3 vecValue { get; private set; }

    /// <summary>Takes over what the text says, up to the first part that is missing. What is no number counts as 0. False in both cases.</summary>
    public bool SetValue(string text)
    {
        if (Parts(text, ',') is not [string type, string target, string value, ..])
        {
            return Refuse(text);
        }
        bool isRead = true;
        valueType = Number<int>(type);
        string[] names = Parts(target, ':');
        key = names.FirstOrDefault("");
        if (names.Length < 2)
        {
            return Refuse(text);
        }
        overlapType = Number<int>(names[1]);
        switch ((ValueTypes)valueType)
        {
            case ValueTypes.FLOAT or ValueTypes.INT:
                string[] bounds = Parts(value, '?');
                minValue = Number<float>(bounds.FirstOrDefault(""));
                if (bounds.Length < 2)
                {
                    return Refuse(text);
                }
                maxValue = Number<float>(bounds[1]);
                break;
            case ValueTypes.VECTOR3 when Parts(value, '|') is [string x, string y, string z]:
                vecValue = new Vector3(Number<float>(x), Number<float>(y), Number<float>(z));
                break;
            case ValueTypes.VECTOR3:
                return false;
            default:
                strValue = value;
                break;
        }
        return isRead;

        T Number<T>(string part) where T : IParsable<T>
        {
            isRead &= CustomKeyValue.Read(part, out T number);
            return number;
        }
    }

    private static bool Refuse(string text)
    {
        LogUtils.Error("SkillCorrection::SetValue value = ", text);
        return false;
    }

    private static string[] Parts(string text, char separator) => StringUtils.Split(text, separator, StringSplitOptions.RemoveEmptyEntries);
}
