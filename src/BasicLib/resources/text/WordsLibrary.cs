namespace Velmora.BasicLib.Fitler;

/// <summary>The words that nobody is to read, as a tree of their characters (a trie). It never changes, so any thread may search it.</summary>
public class WordsLibrary
{
    public WordsLibrary(string[]? words)
    {
        Words = words ?? [];
        LoadWords();
        foreach (string word in Words)
        {
            ItemTree item = Library;
            foreach (char letter in word)
            {
                item = item.Find(letter) ?? item.Add(letter);
            }
            item.IsEnd = item != Library;
        }
    }

    /// <summary>The root, whose children are the first characters of all words.</summary>
    public ItemTree Library { get; } = new('R');

    public string[] Words { get; protected set; }

    /// <summary>For libraries that get their words themselves.</summary>
    protected virtual void LoadWords()
    {
    }

    /// <summary>A character, and those that follow it in some word.</summary>
    public class ItemTree(char item)
    {
        /// <summary>Among so many children a map finds one faster than a look at each of them.</summary>
        private const int MANY = 8;

        private Dictionary<char, ItemTree>? m_index;

        public char Item => item;

        /// <summary>Whether a word ends here.</summary>
        public bool IsEnd { get; internal set; }

        public List<ItemTree>? Child { get; private set; }

        internal ItemTree? Find(char letter)
        {
            if (m_index is not null)
            {
                return m_index.GetValueOrDefault(letter);
            }
            foreach (ItemTree child in Child ?? [])
            {
                if (child.Item == letter)
                {
                    return child;
                }
            }
            return null;
        }

        internal ItemTree Add(char letter)
        {
            ItemTree child = new(letter);
            Child ??= new List<ItemTree>(1);
            Child.Add(child);
            m_index?.Add(letter, child);
            if (m_index is null && Child.Count == MANY)
            {
                m_index = Child.ToDictionary(static known => known.Item);
            }
            return child;
        }
    }
}
