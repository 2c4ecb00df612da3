using System.Runtime.CompilerServices;

namespace GameLogic.Data;

/// <summary>A whole number for each member of an enumeration that counts from 0: <see cref="Bonus"/> or <see cref="Stat"/>.</summary>
public sealed class Numbers<T> where T : struct, Enum
{
    private readonly int[] m_values = new int[Enum.GetValues<T>().Length];

    public int this[T member]
    {
        get => m_values[Unsafe.BitCast<T, int>(member)];
        set => m_values[Unsafe.BitCast<T, int>(member)] = value;
    }

    public void Clear() => Array.Clear(m_values);

    /// <summary>Adds each number of the others to the one here; what an int cannot hold stays at its limit.</summary>
    public void Add(Numbers<T> others)
    {
        for (int i = 0; i < m_values.Length; i++)
        {
            m_values[i] = int.CreateSaturating((long)m_values[i] + others.m_values[i]);
        }
    }

    /// <summary>Appends all numbers, in the order of the enumeration.</summary>
    public void AddTo(VarStore store)
    {
        foreach (int value in m_values)
        {
            store.AddInt(value);
        }
    }

    /// <summary>Takes over what <see cref="AddTo"/> has appended, from the store's cursor on.</summary>
    public void ReadFrom(VarStore store)
    {
        for (int i = 0; i < m_values.Length; i++)
        {
            m_values[i] = store.GetInt();
        }
    }
}
