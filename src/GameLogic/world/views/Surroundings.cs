using System.Numerics;

namespace GameLogic.Client;

/// <summary>
/// Endless scenery: whatever lies on this object comes back on the other side when the camera leaves it behind, so a few
/// things are around it wherever it goes.
/// </summary>
public class Surroundings : Component
{
    /// <summary>How far along the floor it is from a thing to where it comes back.</summary>
    public Vector2 room = new(60f, 60f);

    /// <summary>Where the middle of all lies along the floor, seen from the camera.</summary>
    public Vector2 ahead;

    protected override void LateUpdate()
    {
        Camera? camera = Camera.Main;
        if (camera == null)
        {
            return;
        }
        Vector3 middle = camera.Transform.Position + Maths.RotateAboutUp(new Vector3(ahead.X, 0f, ahead.Y), camera.Transform.Euler.Y);
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            Transform thing = Transform.GetChild(i);
            Vector3 place = thing.Position;
            Vector3 next = new(Wrap(place.X, middle.X, room.X), place.Y, Wrap(place.Z, middle.Z, room.Y));
            if (next != place)
            {
                thing.Position = next;
            }
        }
    }

    /// <summary>The same place so many rooms away that it is the nearest to the middle.</summary>
    private static float Wrap(float at, float middle, float room)
    {
        float rooms = MathF.Round((middle - at) / room);
        return rooms == 0f ? at : at + rooms * room;
    }
}
