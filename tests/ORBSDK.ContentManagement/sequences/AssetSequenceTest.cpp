/*
 * Plays sequences of prefabs with the executor that advances by time and the one that advances on
 * request. A test builds a Show, which connects a sequence, its asset provider and an executor,
 * and Watch records each shown asset and the end in calls. Playing simulated time or frames then
 * moves both loading and showing forward. The number of living objects tells which assets are
 * loaded at that moment.
 */
#include "Kiln/base/Log.h"
#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/sequences/GenericAssetSequenceExecutor.h"
#include "ORBSDK.ContentManagement/sequences/ManualAssetSequenceExecutor.h"

namespace Quorvel {

class AssetSequenceTest : public ContentTest {
protected:
    AssetSequenceTest() {
        content.AddBundle("Story", {"One", "Two", "Three"});
        Start();
    }
    // The executors are templates over this type. The default duration gives one second for each
    // item, which the times passed to Play rely on.
    struct Page {
        int SequenceNumber;
        std::string AssetPath;
        int DurationMs = 1000;
    };
    using Assets = GenericAssetProvider<Page, Kiln::SceneObject>;
    using ByItself = GenericAssetSequenceExecutor<Page, Kiln::SceneObject>;
    using Manual = ManualAssetSequenceExecutor<Page, Kiln::SceneObject>;

    static Page Item(int number, const std::string& name) {
        return {number, "Story/Prefabs/" + name + ".yaml"};
    }
    // A sequence of these items in batches of two, and its executor.
    template <class Executor> struct Show {
        // assets refers to sequence, and executor refers to both, so they must be declared in this
        // order. Batches of two make the third item the first one of a second batch.
        Show(AssetSequenceTest& test, std::vector<Page> items)
            : sequence(std::move(items), 2), assets(sequence, test.Get<GameObjectAssetProvider>(),
                                                    test.Get<ResourcesRuntimeService>(), "story") {}
        GenericAssetFrameSequenceManager<Page> sequence;
        Assets assets;
        Executor executor{sequence, assets};
    };
    // Records each item's asset, and the end.
    template <class Executor>
    void Watch(const Kiln::Stream<Assets::ItemAsset>& items, const Executor& completed) {
        // An item whose asset could not be found is still published, with a null asset, and is
        // recorded as "nothing".
        told.Add(items.Subscribe([this](const Assets::ItemAsset& item) {
            calls.push_back(item.second ? item.second->Name() : "nothing");
        }));
        told.Add(completed.Subscribe(
            [this](bool wasSkipped) { calls.push_back(wasSkipped ? "skipped" : "end"); }));
    }
    using Calls = std::vector<std::string>;

    const Kiln::LogSink log;
    Kiln::Subscriptions told;
};

TEST_F(AssetSequenceTest, PlaysInOrderAndLoadsAhead) {
    {
        // The items are given out of order and play by number: 1 and 3 form the first batch, 5 and
        // 7 the second. The bundle has no "Four", so item 7 has no asset.
        Show<ByItself> show(*this, {Item(5, "Three"), Item(1, "One"), Item(3, "Two"), Item(7, "Four")});
        auto& executor = show.executor;
        Watch(executor.OnItemChanged(), executor.OnCompleted());
        const auto run = executor.ExecuteAsync();
        EXPECT_TRUE(executor.ExecuteAsync().IsDone()); // it is already playing
        Play(0.5);
        EXPECT_EQ(content.Living(), 2);
        // During the first item just its own batch is loaded, and both items of the next batch are
        // still to be loaded.
        EXPECT_EQ(show.assets.GetItemsToLoad(2),
                  (Calls{Item(5, "Three").AssetPath, Item(7, "Four").AssetPath}));
        Play(1);
        // After 1.5 seconds the second item is showing and the next batch has been loaded ahead.
        // Three is there; Four stays on the list because it can't be found.
        EXPECT_EQ(content.Living(), 3);
        EXPECT_EQ(show.assets.GetItemsToLoad(2), Calls{Item(7, "Four").AssetPath});
        const auto loaded = show.assets.GetLoadedBatchAssets(2);
        ASSERT_EQ(loaded.size(), 1U);
        EXPECT_EQ(loaded[0].second->Name(), "Three");
        EXPECT_EQ(calls, (Calls{"One", "Two"}));
        Play(4);
        // The missing asset takes its turn as "nothing" and doesn't end the sequence early.
        EXPECT_EQ(calls, (Calls{"One", "Two", "Three", "nothing", "end"}));
        EXPECT_TRUE(run.IsDone());
    }
    // Leaving the block destroys the show, which must release each object it loaded.
    EXPECT_EQ(content.Living(), 0);
}

TEST_F(AssetSequenceTest, CanBeStoppedAndPlayedAgain) {
    Show<ByItself> show(*this, {Item(1, "One"), Item(2, "Two")});
    auto& executor = show.executor;
    Watch(executor.OnItemChanged(), executor.OnCompleted());
    const auto stopped = executor.ExecuteAsync();
    Play(1.5);
    executor.Stop();
    // Starts again in the same frame, before the stopped run has had a frame to wind down.
    const auto again = executor.ExecuteAsync();
    Play(3);
    EXPECT_TRUE(stopped.IsDone() && again.IsDone());
    // One stop is reported as "skipped" twice, the second time after the new run has shown One.
    // The new run is not disturbed by it and ends normally.
    EXPECT_EQ(calls, (Calls{"One", "Two", "skipped", "One", "skipped", "Two", "end"}));
}

TEST_F(AssetSequenceTest, AManualSequenceAdvancesOnlyOnRequest) {
    Show<Manual> show(*this, {Item(1, "One"), Item(2, "Two"), Item(3, "Three")});
    auto& executor = show.executor;
    Watch(executor.ItemChanged(), executor.Completed());
    // A request before the initialization shows nothing and is not made up for later.
    const auto early = executor.MoveToNextAsync();
    const auto start = executor.InitializeAsync();
    // Five seconds are far longer than an item's duration, which this executor doesn't follow.
    Play(5);
    EXPECT_EQ(calls, Calls{"One"});
    // The requests are made without waiting for one another. Two of them show Two and Three, and
    // the third ends the sequence.
    for (int i = 0; i < 3; ++i)
        (void)executor.MoveToNextAsync();
    Frame(20);
    EXPECT_EQ(calls, (Calls{"One", "Two", "Three", "end"}));
}

TEST_F(AssetSequenceTest, ReportsWhyItStops) {
    // These assets are in the catalog, but loading them throws, unlike an unknown asset, which
    // would be shown as "nothing".
    for (const std::string name : {"Far", "Farther"})
        Get<AssetCatalog>().Add<Kiln::SceneObject>(
            Item(0, name).AssetPath, AddressablesLabels::Prefabs, nullptr,
            [](const std::string&) -> Kiln::Task<> { throw Kiln::IOError("no way"); });
    Show<Manual> lost(*this, {Item(1, "Far")});
    // Farther lies in the second batch, so the initialization succeeds and the error comes from
    // moving on. In lost the first item already fails, and its two further requests report
    // nothing.
    Show<Manual> show(*this, {Item(1, "One"), Item(2, "Two"), Item(3, "Farther")});
    for (auto* executor : {&lost.executor, &show.executor}) {
        Watch(executor->ItemChanged(), executor->Completed());
        told.Add(executor->Error().Subscribe([this](const std::string& error) { calls.push_back(error); }));
        (void)executor->InitializeAsync();
        for (int i = 0; i < 2; ++i)
            (void)executor->MoveToNextAsync();
        Frame(20);
    }
    EXPECT_EQ(calls, (Calls{"Error during initialization: no way", "One", "Two",
                            "Error during MoveToNext: no way"}));
}

} // namespace Quorvel
