using System.Numerics;

namespace GameLogic.Burst;

/// <summary>Seconds until a piece of gold flies to the hero, and how fast it will begin.</summary>
public record struct DelayMoveTime(float value, float speed);

/// <summary>Gold on its way to the hero.</summary>
/// <param name="speed">Units in each thirtieth of a second, at first. After a second they are twice as many.</param>
/// <param name="factor">Seconds since it set out.</param>
public record struct MoveForward(float speed, float factor);

/// <summary>Marks what looks at the hero.</summary>
public struct FacePlayerTag;

public class SpawnGoldSystem : SpawnSystem<GoldSetting>
{
    protected override void Spawn(GoldSetting settings)
    {
        Quaternion turn = Upright(settings.rotate);
        for (int i = 0; i < settings.goldCount; i++)
        {
            Vector3 place = settings.position + Vector3.Transform(settings.GetRandomVertex(), turn);
            Entity piece = Copy(settings.entity, place);
            World.Set(piece, new Motion((place - settings.attachPos) * settings.speed));
            World.Set(piece, new DelayMoveTime(3f, 1f));
        }
    }
}

public class DelayMoveTimeSystem : EntitySystem
{
    public override void Update(float seconds)
    {
        Column<DelayMoveTime> delays = World.All<DelayMoveTime>();
        foreach (Entity piece in World.With<DelayMoveTime>())
        {
            delays[piece].value -= seconds;
            if (delays[piece].value <= 0f)
            {
                World.Set(piece, new MoveForward(delays[piece].speed, 0f));
                World.Set(piece, default(FacePlayerTag));
                World.RemoveLater<Solid>(piece);
                // Otherwise the piece would fall through the floor on its way to the hero.
                World.RemoveLater<Motion>(piece);
                World.RemoveLater<DelayMoveTime>(piece);
            }
        }
    }
}

public class FacePlayerSystem : EntitySystem
{
    private const float HEIGHT = 1.5f;

    public override void Update(float seconds)
    {
        Player? player = UnitManager.Ins.player;
        if (player == null)
        {
            return;
        }
        Vector3 target = player.Transform.Position with { Y = HEIGHT };
        Column<Placement> places = World.All<Placement>();
        foreach (Entity entity in World.With<Placement, FacePlayerTag>())
        {
            ref Placement place = ref places[entity];
            place.Rotation = Maths.Look(target - place.Position, place.Rotation);
        }
    }
}

public class MovementSystem : EntitySystem
{
    public override void Update(float seconds) =>
        EntityWorld.RunAll(World.With<Placement, MoveForward, FacePlayerTag>(), new MovementSpeedSystem(World.All<Placement>(), World.All<MoveForward>(), seconds));

    private readonly struct MovementSpeedSystem(Column<Placement> places, Column<MoveForward> moves, float seconds) : IEntityJob
    {
        public void Run(Entity entity)
        {
            ref MoveForward move = ref moves[entity];
            move.factor += seconds;
            float slow = MathF.Sin((1f - Maths.Clamp01(move.factor)) * (MathF.PI / 2f));
            float step = move.speed * (2f - slow) * ExplosionManager.STEPS_PER_SECOND * seconds;
            ref Placement place = ref places[entity];
            place.Position += Vector3.Transform(Vector3.UnitZ, place.Rotation) * step;
        }
    }
}
