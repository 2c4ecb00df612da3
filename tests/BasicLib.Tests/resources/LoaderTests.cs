/*
 * Drives the loaders and LoaderQueue and compares what they report, in order, with expected texts.
 * Listen subscribes to an object and returns a list that goes on growing; it has to be called
 * before Start, since some ends arrive inside Start. Real loaders work on a Depot with or without
 * bundles, while Puppet leaves it to the test when a queued loader advances, succeeds or fails.
 * Ends that take longer arrive while the host steps through frames.
 */
using System.Net;
using System.Net.Sockets;
using Xunit;
using WebRequest = Velmora.Engine.WebRequest;

namespace Velmora.BasicLib.Tests;

public class LoaderTests
{
    private const string Item = "Config/Xml/Item", Sky = "Textures/Sky";

    /// <summary>Does as it is told.</summary>
    private sealed class Puppet : BaseLoader
    {
        /// <summary>
        /// Shows whether the queue has reached this loader; starting does nothing else, so the
        /// loader stays open until the test ends it.
        /// </summary>
        public bool IsStarted;

        public override void Start() => IsStarted = true;
        /// <summary>
        /// Sends progress already multiplied by the weight, as the queue expects: half of weight 8
        /// is sent as 4.
        /// </summary>
        public void Tell(float progress) => DispatchEvent(LoaderEvent.PROGRESS_EVENT_PROGRESS, VarStore.CreateVarStore().AddFloat(progress * weight).AddObject(this));
        public void Succeed() => DispatchComplete();
        public void Fail() => DispatchError();
    }

    /// <summary>Asks for its asset by itself, as the loaders of views do.</summary>
    private sealed class ViewLoader : ResLoader
    {
        public override void Start()
        {
            // Takes the place of ResLoader's own start: the result comes through LoadAsseCallBack,
            // and m_async keeps the running request.
            m_async = AssetSystem.Ins.LoadAssetAsyncProgress(assetPath, LoadAsseCallBack, null, ref m_asyncType);
            UpdateManager.Ins.Add(this);
        }
    }

    /// <summary>What the loader or queue tells from now on: progress as numbers, the end as a word.</summary>
    private static List<string> Listen(EventDispatcher source)
    {
        List<string> heard = [];
        // Two decimals at most hide float rounding. Progress lines thus begin with a digit, by
        // which a test can tell them from the ends.
        source.AddEventListener(LoaderEvent.PROGRESS_EVENT_PROGRESS, store => heard.Add($"{store.GetFloat():0.##}"));
        source.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, _ => heard.Add("done"));
        source.AddEventListener(LoaderEvent.PROGRESS_EVENT_ERROR, store => heard.Add($"{store.GetObject().GetType().Name} failed: {store.GetString()}"));
        return heard;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Each_start_ends_exactly_once(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        if (hasBundles)
        {
            // Sky lies in this bundle, so it fails here but loads from the packaged resources in
            // the other run.
            File.WriteAllText(ProjectPath.GetStreamAssetPath("resources/textures.velpack"), "damaged");
        }
        foreach (Func<ResLoader> make in (Func<ResLoader>[])[() => new ResLoader(), () => new ViewLoader()])
        {
            string name = make().GetType().Name;
            (string Path, bool IsUnderWay, string End)[] cases =
            [
                (Item, false, "done"), (Item, true, "done"), ("Nowhere", false, $"{name} failed: Nowhere"), ("Nowhere", true, $"{name} failed: Nowhere"),
                (Sky, false, hasBundles ? $"{name} failed: {Sky}" : "done"), ("", false, $"{name} failed: "),
            ];
            foreach ((string path, bool isUnderWay, string end) in cases)
            {
                if (isUnderWay)
                {
                    // Someone else asks first, so the loader has to join a load that is already
                    // running and still hear its end.
                    AssetSystem.Ins.LoadAssetAsync(path, false, null);
                }
                ResLoader loader = make();
                loader.Load(path);
                List<string> heard = Listen(loader);
                loader.Start();
                for (int i = 0; i < 4; i++)
                {
                    depot.Host.Step();
                }
                // Without the progress lines just one end may remain; the next check makes sure
                // that nothing follows it.
                Assert.Equal([end], heard.Where(line => !char.IsDigit(line[0])));
                Assert.Equal(end, heard[^1]);
                // Drops what this case left unused, so that the next case with the same path has
                // to load again.
                AssetSystem.Ins.UnloadUnusedAssets(includeResident: false);
            }
        }
    }

    [Fact]
    public void An_asset_that_is_there_is_told_at_once_and_not_counted()
    {
        using Depot depot = new();
        AssetSystem.Ins.LoadAsset(Item);
        ResLoader loader = new(Item);
        List<string> heard = Listen(loader);
        loader.Start();
        Assert.Equal(["1", "done"], heard);
        // The one reference is from LoadAsset above; the loader reports the asset without adding
        // its own.
        Assert.Equal(1, BundleAssetCache.GetAsset(Item)!.referenceCount);
    }

    [Fact]
    public void A_loader_that_is_used_again_does_not_hear_of_its_old_asset()
    {
        using Depot depot = new();
        ResLoader loader = new(Item);
        loader.Start();
        // The load of Item is still under way here. The two frames below give it time to arrive,
        // and nothing of it may reach the new listener.
        loader.Recycle();
        loader.Load("Nowhere");
        List<string> heard = Listen(loader);
        loader.Start();
        depot.Host.Step();
        depot.Host.Step();
        Assert.Equal(["ResLoader failed: Nowhere"], heard);
    }

    [Fact]
    public void A_queue_turns_weights_into_one_progress()
    {
        using HeadlessHost host = new();
        LoaderQueue queue = new();
        List<string> heard = Listen(queue);
        Puppet first = queue.Add<Puppet>("a", 8f), second = queue.Add<Puppet>("b", 2f, VarStore.CreateVarStore().AddInt(5));
        // A loader that is already queued is not added again and keeps weight 2; with 100 the
        // numbers below would be far smaller.
        queue.Add(second, 100f);
        queue.Start();
        queue.Start();
        first.Tell(0.5f);
        Assert.False(second.IsStarted);
        first.Succeed();
        second.Tell(0.5f);
        second.Succeed();
        // The weights add up to 10: 4/10, then 8/10 when the first is done, (8 + 1)/10 and 10/10.
        // The second Start adds nothing.
        Assert.Equal(["0.4", "0.8", "0.9", "1", "done"], heard);
        Assert.Same(second, queue.GetCompleteLoader("b"));
        Assert.Equal(5, second.varStore!.GetInt());
    }

    [Fact]
    public void A_queue_goes_on_after_a_failure_and_stays_deaf_to_what_comes_late()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        LoaderQueue queue = new();
        List<string> heard = Listen(queue);
        Puppet first = queue.Add<Puppet>("a", 8f), second = queue.Add<Puppet>("b", 2f), third = queue.Add<Puppet>("b", 0f);
        queue.Start();
        // A completion without a store does not say which loader it is from, so the queue warns
        // and stays where it is.
        first.DispatchEvent(LoaderEvent.PROGRESS_EVENT_COMPLETE, null);
        Assert.Equal(["Warning: LoaderQueue::OnComplete store is null."], log.Take());
        Assert.False(second.IsStarted);
        first.Fail();
        Assert.Equal([$"Warning: LoaderQueue::OnError => {first} Path = a"], log.Take());
        // This loader has failed already, and the queue is on the second one; a late success must
        // not push it on to the third.
        first.Succeed();
        Assert.False(third.IsStarted);
        second.Succeed();
        third.Succeed();
        // The failed weight of 8 is never credited: the second gives 2/10, the third adds 0, and
        // the end comes at 0.2.
        Assert.Equal(["0.2", "0.2", "done"], heard);
        // A failed loader can be fetched as well, and of two with the same path the first is
        // given.
        Assert.Equal((first, second), (queue.GetCompleteLoader("a"), queue.GetCompleteLoader("b")));

        // One who hears of the end before the queue does may clear it.
        queue.Clear();
        heard.Clear();
        Puppet running = queue.Add<Puppet>("c", 1f), waiting = queue.Add<Puppet>("d", 1f);
        // Subscribed before the queue starts, so it hears the end first. After the clearing the
        // queue must neither report its end nor start the waiting loader.
        running.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, _ => queue.Clear());
        queue.Start();
        running.Succeed();
        Assert.Equal(["0.5"], heard);
        Assert.False(waiting.IsStarted);
    }

    [Fact]
    public void A_queue_without_work_is_complete_inside_its_start()
    {
        using Depot depot = new();
        LoaderQueue queue = new();
        List<string> heard = Listen(queue);
        queue.Start();
        queue.Start();
        Assert.Equal(["done"], heard);
        queue.Clear();
        // Both assets are in memory now, so both loaders end inside Start and no frame is needed.
        AssetSystem.Ins.LoadResidentAssets([Item, Sky]);
        queue.Add<ResLoader>(Item, 1f);
        queue.Add<ResLoader>(Sky, 1f);
        queue.Start();
        // The first "done" is from the empty run: Clear lets the queue start anew but keeps its
        // listeners.
        Assert.Equal(["done", "0.5", "1", "done"], heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_missing_scene_is_an_error(bool hasBundles)
    {
        using Depot depot = new(hasBundles);
        SceneLoader loader = new();
        loader.Load("Scenes/Nowhere");
        List<string> heard = Listen(loader);
        loader.Start();
        // The error may take some frames, so the host runs until it is heard, for 1 second at
        // most.
        Assert.True(depot.Host.RunUntil(() => heard.Contains("SceneLoader failed: Scenes/Nowhere"), 1f));
        Assert.DoesNotContain("done", heard);
    }

    [Fact]
    public void A_scene_whose_loader_was_stopped_comes_all_the_same_and_its_bundles_close()
    {
        using Depot depot = new();
        SceneLoader loader = new();
        loader.Load("Scenes/Fight");
        List<string> heard = Listen(loader);
        loader.Start();
        // Stopping silences the loader but does not call off the scene: Sign still appears, and
        // the bundles opened for it must close without the loader's help.
        loader.UnLoad();
        Assert.True(depot.Host.RunUntil(() => Resources.Bundles.Count == 0, 1f));
        Assert.NotNull(SceneObject.Find("Sign"));
        Assert.Empty(heard);
    }

    [Fact]
    public void A_body_can_be_read_inside_the_event()
    {
        using Depot depot = new();
        string path = ProjectPath.GetAssetbundletPath("down_version.text");
        File.WriteAllText(path, "version=1.0.0\n");
        WebLoader loader = ObjectPoolEx<WebLoader>.Get();
        loader.Load(path);
        string body = "";
        loader.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, _ =>
        {
            body = ((WebRequest)loader.data!).Text;
            // Gives the loader back inside its own event, so the body has to be copied before
            // this.
            ObjectPoolEx<WebLoader>.Release(loader);
        });
        loader.Start();
        // Keeps hold of the request, because the release takes it from the loader; afterwards its
        // text is empty and loader.data is null.
        WebRequest request = (WebRequest)loader.data!;
        depot.Host.Step();
        Assert.Equal(("version=1.0.0\n", "", null), (body, request.Text, loader.data));
    }

    [Fact]
    public void A_server_that_says_nothing_is_an_error_in_the_end()
    {
        using HeadlessHost host = new();
        // Shortens the wait, since the server below listens but never answers. Its port 0 lets the
        // system choose a free one, which is known only after Start.
        WebRequest.LongestSilence = TimeSpan.FromSeconds(0.1);
        using TcpListener server = new(IPAddress.Loopback, 0);
        server.Start();
        WebLoader loader = new();
        loader.Load($"http://{server.LocalEndpoint}/");
        List<string> heard = Listen(loader);
        loader.Start();
        host.Step();
        Assert.Equal([$"WebLoader failed: {loader.assetPath}"], heard);
    }
}
