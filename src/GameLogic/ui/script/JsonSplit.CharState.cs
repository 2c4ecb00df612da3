namespace GameLogic.Client;

public static partial class JsonSplit
{
    // What keyStart and valueStart say of the key or value that is being read.
    private const int CLOSED = -2;
    private const int NOTHING = -1;
    private const int EXPECTED = 0;
    private const int BARE = 1;
    private const int SINGLE_QUOTED = 2;
    private const int DOUBLE_QUOTED = 3;

    // What state says of the member that is being read.
    private const int IN_KEY = 0;
    private const int IN_VALUE = 1;

    /// <summary>Goes one character on; true when it belongs to the structure and not to a key or value.</summary>
    public static bool SetCharState(char c, ref CharState cs)
    {
        switch (c)
        {
            case ' ' or '\t' or '\r' or '\n':
                return cs.jsonStart && cs.keyStart <= EXPECTED && cs.valueStart <= EXPECTED;
            case '"' or '\'':
                cs.CheckIsError(c);
                return SetQuote(c == '"' ? DOUBLE_QUOTED : SINGLE_QUOTED, ref cs);
            case ',':
                cs.CheckIsError(c);
                return SetComma(ref cs);
            case ':':
                cs.CheckIsError(c);
                if (!cs.jsonStart || cs.keyStart > BARE || cs.valueStart > BARE || cs.state != IN_KEY)
                {
                    return false;
                }
                (cs.keyStart, cs.state) = (EXPECTED, IN_VALUE);
                return true;
            case '[' when !cs.jsonStart:
                cs.CheckIsError(c);
                cs.arrayStart = true;
                return true;
            case '[' when cs.state == IN_VALUE && cs.valueStart <= BARE:
                cs.CheckIsError(c);
                cs.childrenStart = true;
                return true;
            case ']' when (!cs.jsonStart && cs.keyStart <= EXPECTED && cs.valueStart <= EXPECTED) || (cs.keyStart == NOTHING && cs.valueStart == BARE):
                cs.CheckIsError(c);
                cs.arrayStart = false;
                return true;
            case '{' when cs.keyStart <= EXPECTED && cs.valueStart <= EXPECTED:
                cs.CheckIsError(c);
                if (cs.jsonStart && cs.state == IN_VALUE)
                {
                    (cs.valueStart, cs.childrenStart) = (EXPECTED, true);
                }
                else
                {
                    cs.state = IN_KEY;
                }
                cs.jsonStart = true;
                return true;
            case '}' when cs.keyStart <= EXPECTED && cs.valueStart <= BARE:
                cs.CheckIsError(c);
                if (cs.jsonStart)
                {
                    (cs.jsonStart, cs.valueStart, cs.state, cs.setDicValue) = (false, NOTHING, IN_KEY, true);
                }
                return true;
            case '[' or ']' or '{' or '}':
                return false;
            default:
                cs.CheckIsError(c);
                SetText(c, ref cs);
                return false;
        }
    }

    private static bool SetQuote(int quote, ref CharState cs)
    {
        if (!cs.jsonStart && !cs.arrayStart)
        {
            return false;
        }
        if (!cs.jsonStart)
        {
            cs.state = IN_VALUE;
        }
        switch (cs.state)
        {
            case IN_KEY:
                cs.keyStart = cs.keyStart >= BARE ? CLOSED : quote;
                return true;
            case IN_VALUE when cs.valueStart <= EXPECTED:
                cs.valueStart = quote;
                return true;
            case IN_VALUE when cs.valueStart == quote && cs.escapeChar:
                cs.escapeChar = false;
                return false;
            case IN_VALUE when cs.valueStart == quote:
                cs.valueStart = CLOSED;
                return true;
            default:
                return false;
        }
    }

    private static bool SetComma(ref CharState cs)
    {
        if (cs.jsonStart)
        {
            if (cs.keyStart > BARE || cs.valueStart > BARE || cs.state != IN_VALUE)
            {
                return false;
            }
            (cs.state, cs.valueStart, cs.setDicValue) = (IN_KEY, EXPECTED, true);
            return true;
        }
        if (!cs.arrayStart || !((cs.state == NOTHING && cs.valueStart == NOTHING) || (cs.valueStart <= BARE && cs.state == IN_VALUE)))
        {
            return false;
        }
        cs.valueStart = EXPECTED;
        return true;
    }

    private static void SetText(char c, ref CharState cs)
    {
        cs.escapeChar = c == '\\' && !cs.escapeChar;
        if (cs.jsonStart)
        {
            if (cs.keyStart <= EXPECTED && cs.state <= IN_KEY)
            {
                cs.keyStart = BARE;
            }
            else if (cs.valueStart <= EXPECTED && cs.state == IN_VALUE)
            {
                cs.valueStart = BARE;
            }
        }
        else if (cs.arrayStart)
        {
            cs.state = IN_VALUE;
            if (cs.valueStart <= EXPECTED)
            {
                cs.valueStart = BARE;
            }
        }
    }

    /// <summary>What the characters so far have begun and not yet ended.</summary>
    public struct CharState()
    {
        /// <summary>Inside an object.</summary>
        public bool jsonStart;

        public bool setDicValue;

        /// <summary>The character before was a backslash that counts.</summary>
        public bool escapeChar;

        /// <summary>Inside an array.</summary>
        public bool arrayStart;

        /// <summary>This character begins an object or array inside an object.</summary>
        public bool childrenStart;

        public int state = NOTHING;
        public int keyStart = NOTHING;
        public int valueStart = NOTHING;

        /// <summary>This character is wrong here.</summary>
        public bool isError;

        public void CheckIsError(char c) => isError = c switch
        {
            '"' or '\'' => !jsonStart && !arrayStart,
            ']' => !arrayStart || (state == IN_VALUE && valueStart == EXPECTED),
            ':' when jsonStart => keyStart <= BARE && valueStart <= BARE && state == IN_VALUE,
            ':' => !arrayStart,
            ',' when jsonStart => keyStart <= BARE && valueStart <= BARE && state == IN_KEY,
            ',' => !arrayStart || state == NOTHING,
            '}' => !jsonStart || (keyStart >= BARE && state == IN_KEY),
            '{' => jsonStart && state == IN_KEY,
            '[' => arrayStart && state == IN_KEY,
            _ when !jsonStart && !arrayStart => true,
            _ when keyStart == EXPECTED && valueStart == EXPECTED && state == IN_KEY => true,
            _ when keyStart > BARE => false,
            _ when jsonStart => !arrayStart && state != IN_VALUE && !char.IsAsciiLetter(c),
            _ => valueStart <= BARE && !char.IsAsciiDigit(c),
        };
    }
}
