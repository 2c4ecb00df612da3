/*
 * Runs short-lived effects, self-moving objects and a spinning wheel on a simulated clock and
 * compares their state at chosen moments. All but one of the tests build a small Stage from
 * markup, start the animation through its component, then let the host advance time before they
 * read colours, places or callbacks. Times add up, so the seconds of one Run count on top of those
 * before it. The test of the game's own effects loads them from resources and needs only a
 * HeadlessHost.
 */
using System.Numerics;
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class EffectTests
{
    [Fact]
    public void A_message_shows_its_text_fades_and_says_that_it_is_done()
    {
        using Stage stage = new("""<SystemTextItem name="message" rect="100x48" posCurve="0:0" colorCurve="0:0 1:1"><Image/><CText name="Text"/></SystemTextItem>""");
        SystemTextItem message = stage.Get<SystemTextItem>("message");
        message.Init(VarStore.CreateVarStore().AddString("Bag full"));
        List<string> told = [];
        // The callback gets the message's Index and the message itself. Index is 2 when the
        // message ends and -1 afterwards, so the report has to be made before the reset.
        message.OnFinish = store => told.Add($"{store.GetInt()} {ReferenceEquals(store.GetObject(), message)}");
        CText text = stage.Get<CText>("message/Text");
        // The width follows the text plus 120 and replaces the 100 of the markup, while the height
        // keeps its 48.
        Assert.Equal(("Bag full", text.PreferredWidth + 120f, 48f), (text.text, stage["message"].RectTransform.Size.X, stage["message"].RectTransform.Size.Y));
        stage.Host.Run(1.25f);
        Assert.Equal(0.5f, text.Color.A, 0.02f);
        message.Index = 0;
        stage.Host.Run(0.3f);
        Assert.Equal(1.2f, message.Transform.LocalScale.X, 1e-3f);
        message.Index = 2;
        stage.Host.Run(0.3f);
        Assert.Equal((102f, 0.9f), (MathF.Round(message.Transform.LocalPosition.Y), MathF.Round(message.Transform.LocalScale.X, 3)));
        // 1.25 + 0.3 + 0.3 = 1.85 s have gone by and the message still lives; the next 0.3 s take
        // it to 2.15 s and past its end.
        Assert.Empty(told);
        stage.Host.Run(0.3f);
        Assert.Equal(["2 True"], told);
        Assert.Equal((-1, SystemBaseItem.State.End, ""), (message.Index, message.state, text.text));
    }

    [Theory]
    [InlineData(ContinueTime.FOREVER, 0f, 0.58f)]
    [InlineData(ContinueTime.FOREVER, 0.25f, 1.06f)]
    [InlineData(ContinueTime.FOREVER, 0.75f, 0.1f)]
    [InlineData(ContinueTime.QUARTER, 2f, 1.06f)]
    [InlineData(ContinueTime.HALF, 2f, 0.1f)]
    public void Alpha_swings_between_its_bounds(ContinueTime end, float seconds, float alpha)
    {
        using Stage stage = new("""<Image name="image"/>""");
        // The swing starts halfway, at (1.06 + 0.1) / 2 = 0.58, peaks after a quarter of its 1 s
        // period and is lowest after three quarters. The QUARTER and HALF rows rest at 1.06 and
        // 0.1 after 2 s, where an endless swing would be back at 0.58.
        AutoAlphaMono.StartScaleAnimation(stage["image"], (int)end, 1f, 1.06f, 0.1f);
        // A second start on an image that already swings. It asks for 9, but the expected values
        // stay between 0.1 and 1.06, so it must leave the first swing alone.
        AutoAlphaMono.StartScaleAnimation(stage["image"], 0.0005f, 9f, 9f);
        stage.Host.Step();
        stage.Host.Run(seconds);
        Assert.Equal(alpha, stage.Get<Image>("image").Color.A, 0.001f);
    }

    // Seconds after the first frame, and where the object is then: place, turn and size.
    [Theory]
    [InlineData("slide", 1f, "50 0 1")]
    [InlineData("slide", 1.8f, "100 0 1")]
    [InlineData("slide", 2.3f, "0 0 1")]
    [InlineData("slide once", 9f, "100 0 1")]
    [InlineData("slide nowhere", 1f, "0 0 1")]
    [InlineData("rock", 0.25f, "0 30 1")]
    [InlineData("rock", 0.75f, "0 10 1")]
    [InlineData("grow", 9f, "0 0 1")]
    [InlineData("turn", 0f, "0 -1 1")]
    [InlineData("turn back", 0f, "0 1 1")]
    public void Objects_move_by_themselves(string how, float seconds, string expected)
    {
        using Stage stage = new("""<Image name="image"/>""");
        SceneObject image = stage["image"];
        switch (how.Split(' '))
        {
            case ["slide", .. string[] way]:
                float end = way is ["nowhere"] ? 0f : 100f;
                // Half a second of waiting, one of travel and half a second of rest make a round
                // of 2 s: 50 at 1 s, 100 at 1.8 s, and at 2.3 s the image waits at 0 again. A
                // count of 1 leaves it at 100, and 0 repeats. With equal ends the place must stay
                // 0.
                AutoMoveMono.StartMoveAnimation(image, Vector3.Zero, new Vector3(end, 0f, 0f), 1f, way is ["once"] ? 1 : 0, 0.5f, 0.5f);
                break;
            case ["rock"]:
                // The angle reaches 30 after a quarter of the 1 s period and 10 after three
                // quarters.
                AutoRotateMono.StartRotateAnimation(image, 1f, 30f, 10f, (int)AutoRotateMono.RotateLine.Z);
                break;
            case ["grow"]:
                // Long after it stopped, the size has to be 1, halfway between the bounds 1.5 and
                // 0.5.
                AutoScaleMono.StartScaleAnimation(image, (int)ContinueTime.HALF, 0.5f, 1.5f, 0.5f);
                break;
            default:
                // One step turns by one degree, downwards unless Reverse is set before the start.
                AutoRotate turn = image.AddComponent<AutoRotate>();
                turn.Reverse = how == "turn back";
                turn.StartRotate();
                break;
        }
        stage.Host.Step();
        stage.Host.Run(seconds);
        float angle = image.Transform.LocalEuler.Z;
        // Angles above 180 are read as negative, so 359 becomes -1. A tiny negative value is
        // printed as "-0", which the replacement turns into "0"; "-10 " would not be touched.
        Assert.Equal(expected, $"{image.Transform.LocalPosition.X:0} {(angle > 180f ? angle - 360f : angle):0} {image.Transform.LocalScale.X:0.##}".Replace("-0 ", "0 "));
    }

    [Fact]
    public void What_is_only_there_for_a_while_goes_in_its_own_time()
    {
        using Stage stage = new("""<DestroyForTime name="brief" destroyTime="0.5"/>""");
        MeshRenderer haze = new SceneObject("haze").AddComponent<MeshRenderer>();
        haze.Material = new Material("veil");
        haze.Material.SetFloat("_BumpAmt", 100f);
        haze.SceneObject.AddComponent<FadeOutForTime>();
        float Left() => MathF.Round(haze.OwnMaterial!.GetFloat("_BumpAmt"));
        stage.Host.Run(1.9f);
        Assert.Equal(100f, Left());
        stage.Host.Run(1.1f);
        // The fall is steeper at first: about 75 are lost by 3 s, and the last 25 take the whole
        // second after it.
        Assert.Equal(25f, Left(), 3f);
        stage.Host.Run(1f);
        Assert.Equal(0f, Left());
        haze.SceneObject.SetActive(false);
        haze.SceneObject.SetActive(true);
        // No time passes between switching on and reading, so the full value must be back as soon
        // as the object is active.
        Assert.Equal(100f, Left());

        // A paused game does not keep what is brief.
        DestroyForTime brief = SceneObject.Instantiate(Importers.Template("brief", "<DestroyForTime destroyTime='0.5'/>")).GetComponent<DestroyForTime>()!;
        Time.Scale = 0f;
        stage.Host.Run(0.4f);
        Assert.True(brief != null);
        stage.Host.Run(0.2f);
        // The variable still holds the same reference; the comparison with null turns true because
        // the object behind it is destroyed, 0.6 s after it was made with a life of 0.5 s.
        Assert.True(brief == null);
    }

    [Fact]
    public void Moves_of_texts_begin_in_their_own_time()
    {
        using Stage stage = new("""
            <Text name="text"/>
            <UIAnimationMono name="moves"><AnimationData type="MOVE" costTime="0.3" offsetVec3="0,50,0"/><AnimationData type="ALPHA" startTime="0.2" costTime="0.5"/></UIAnimationMono>
            """);
        List<string> told = [];
        UIAnimationMono.UiAniCall = (_, type, start, end, _, _) => told.Add($"{type} {start} {end}");
        UIAnimationMono moves = stage.Get<UIAnimationMono>("moves");
        moves.StartPlay(stage.Get<Text>("text"), 7, (_, tag) => told.Add($"over {tag}"));
        // The text is already being played, so this start must have no effect. The final count of
        // 3 proves it: one call for each of the two moves and one "over 7".
        moves.StartPlay(stage.Get<Text>("text"), 8, null);
        stage.Host.Run(0.1f);
        Assert.Equal(["MOVE <0, 0, 0> <0, 50, 0>"], told);
        // At 0.65 s the fade that began at 0.2 s is under way. Its alpha travels in the X of the
        // vectors, from 1 to 0.
        stage.Host.Run(0.55f);
        Assert.Equal("ALPHA <1, 0, 0> <0, 0, 0>", told[^1]);
        // The last move ends at 0.2 + 0.5 = 0.7 s, so the end is told between 0.65 and 0.75 s.
        stage.Host.Run(0.1f);
        Assert.Equal("over 7", told[^1]);
        Assert.Equal(3, told.Count);
    }

    [Fact]
    public void An_effect_begins_anew_with_all_its_parts()
    {
        using Stage stage = new("""
            <EffectWatcher name="effect"><DelayedPart part="Late" delay="0.5"/><Particles name="Sparks" burst="5" life="10"/><Object name="Late" active="false"/></EffectWatcher>
            """);
        EffectWatcher effect = stage.Get<EffectWatcher>("effect");
        Particles sparks = stage.Get<Particles>("effect/Sparks");
        // Before Collect the watcher does not reach the particles, so Stop leaves them playing.
        effect.Stop();
        Assert.True(sparks.IsPlaying);
        effect.Collect();
        stage.Host.Run(0.6f);
        Assert.Equal((true, 5), (stage["effect/Late"].ActiveSelf, sparks.Count));
        effect.ResetEffect();
        // Read without a step in between: the reset itself hides the late part and removes the old
        // sparks, which would otherwise live for 10 s.
        Assert.Equal((false, 0), (stage["effect/Late"].ActiveSelf, sparks.Count));
        stage.Host.Run(0.6f);
        Assert.Equal((true, 5), (stage["effect/Late"].ActiveSelf, sparks.Count));
        effect.Stop();
        // Longer than the delay of 0.5 s, so a late part that was still due would show up here.
        stage.Host.Run(0.6f);
        Assert.Equal((false, 0), (stage["effect/Late"].ActiveSelf, sparks.Count));
    }

    [Theory]
    [InlineData("buffs")]
    [InlineData("hero")]
    [InlineData("hits")]
    [InlineData("loot")]
    [InlineData("skills")]
    [InlineData("world")]
    public void Every_effect_of_the_game_can_be_shown_again(string folder)
    {
        using HeadlessHost host = new();
        EffectWatcher[] effects = [.. Resources.LoadAll<SceneObject>("effects/" + folder).Select(static effect => SceneObject.Instantiate(effect).GetComponent<EffectWatcher>()!)];
        Assert.NotEmpty(effects);
        // None of them has a pool to go back to.
        foreach (EffectWarp warp in effects.SelectMany(static effect => effect.SceneObject.GetComponentsInChildren<EffectWarp>()))
        {
            warp.MaunalDestroy();
        }
        host.Run(3f);
        Array.ForEach(effects, static effect => effect.Stop());
        host.Run(0.5f);
        Assert.All(effects, static effect => Assert.Equal(0, Pieces(effect)));
        Array.ForEach(effects, static effect => effect.ResetEffect());
        host.Run(0.1f);
        // The pieces counted here are new ones, since the check before the reset found none left.
        // The name tells which effect of the folder failed.
        Assert.All(effects, static effect => Assert.True(Pieces(effect) > 0, effect.Name));

        static int Pieces(EffectWatcher effect) => effect.SceneObject.GetComponentsInChildren<Particles>().Sum(static part => part.Count);
    }

    [Theory]
    [InlineData(true, 0f, 225f)]
    [InlineData(true, 80f, 225f)]
    [InlineData(false, 0f, 135f)]
    [InlineData(false, 80f, 135f)]
    public void A_wheel_rests_on_its_item_wherever_it_began(bool isClockwise, float start, float rest)
    {
        using Stage stage = new("""<SpinWheel name="wheel" speed="2"/>""");
        SpinWheel wheel = stage.Get<SpinWheel>("wheel");
        wheel.Transform.LocalEuler = new Vector3(0f, 0f, start);
        int ends = 0;
        // Item 3 of 8 lies 3 * 45 = 135 degrees from zero; clockwise that is -135, or 225. The
        // starting angle must not add to it.
        wheel.RotateUp(8, 3, isClockwise, () => ends++);
        stage.Host.Run(2.9f);
        Assert.Equal((true, 0), (wheel.Spinning, ends));
        stage.Host.Run(0.7f);
        Assert.Equal((false, 1), (wheel.Spinning, ends));
        Assert.Equal(rest, (wheel.Transform.LocalEuler.Z + 360f) % 360f, 0.01f);
    }
}
