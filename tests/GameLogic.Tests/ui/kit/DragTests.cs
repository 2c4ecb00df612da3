/*
 * Tests dragging between two slots with simulated touches. A DragHandler passes the course of a
 * drag to its baseLogic, here a recorder that lists the calls in order; DropHandlers mark where a
 * drag can end. Without a logic the handler only logs warnings, which the finger test uses to tell
 * whether a drag was noticed.
 */
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class DragTests
{
    private const string Slots = """
        <HitArea name="a" rect="200x200 at -300,0"><DragHandler/><DropHandler/></HitArea>
        <HitArea name="b" rect="200x200 at 300,0"><DropHandler/></HitArea>
        """;

    private sealed class Logic : DragBaseLogic
    {
        public List<string> Told { get; } = [];

        public bool IsWilling { get; init; } = true;

        public SceneObject? Copy => cloneObj;

        public override bool IsBeginDrag(SceneObject dragObj) => IsWilling;

        public override void DragBeginInit(SceneObject cloneObj) => Told.Add("begin");

        public override void OnEndDrag(DropHandler? dropHandler) => Told.Add($"end {(dropHandler == null ? "nowhere" : dropHandler.Name)}");

        public override void OnDrop(DropHandler dropHandler) => Told.Add($"drop {dropHandler.Name}");

        public override void OnPointerEnter(DropHandler dropHandler) => Told.Add($"enter {dropHandler.Name}");

        public override void OnPointerExit(DropHandler dropHandler) => Told.Add($"exit {dropHandler.Name}");
    }

    /// <summary>
    /// Slot a spans -400 to -200 and b 200 to 400. From -300, a way of 600 ends on b, 40 stays on a
    /// without enter or drop, and 300 stops at 0 between them. A refused drag still reports its
    /// end.
    /// </summary>
    [Theory]
    [InlineData(600f, true, "begin, enter b, drop b, end b")]
    [InlineData(40f, true, "begin, end a")]
    [InlineData(300f, true, "begin, end nowhere")]
    [InlineData(600f, false, "end b")]
    public void What_is_dragged_hears_where_it_is_dropped(float way, bool isWilling, string told)
    {
        using Stage stage = new(Slots);
        Logic logic = new() { IsWilling = isWilling };
        logic.Init(Importers.Template("Copy", "<Image rect=\"100x100\"/>"));
        stage.Get<DragHandler>("a").baseLogic = logic;
        stage.Drag("a", way, 0f);
        Assert.Equal(told, string.Join(", ", logic.Told));
        if (isWilling)
        {
            // The copy follows the finger from the middle of a at -300, so a way of 600 leaves it
            // at 300.
            Assert.Equal(way - 300f, logic.Copy!.Transform.LocalPosition.X, 1f);
        }
    }

    [Fact]
    public void Only_the_first_finger_drags()
    {
        using Stage stage = new(Slots);
        LibraryLog log = new();
        stage.Drag("a", 600f, 0f);
        Assert.Equal(["Warning: DragHandler::OnBeginDrag DragLogic is null.", "Warning: DragHandler::OnEndDrag DragLogic is null."], log.Take());
        Vector2 at = Hands.MiddleOf(stage["a"]);
        Hands.TouchDown(at, touch: 1);
        Hands.Move(at + new Vector2(200f, 0f), touch: 1);
        Hands.TouchUp(at + new Vector2(200f, 0f), touch: 1);
        stage.Finish();
        // The first finger's drag left two warnings, so an empty log means the second finger
        // started none.
        Assert.Empty(log.Take());
    }
}
