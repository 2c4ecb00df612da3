using System.Numerics;

namespace GameLogic.Client;

/// <summary>Brings monsters in waves around the birth point.</summary>
public class BatchMonsterBirth : BatchBirthBase
{
    protected override void AddBatch(List<Vector3> places, int count) => AddRing(places, Transform.Position, count);
}
