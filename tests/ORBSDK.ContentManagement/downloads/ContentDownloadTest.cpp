/*
 * Drives the download queue, the availability and sync services, the speed validator and the
 * built-in catalog with simulated content and simulated time. The fixture turns the queue's events
 * into short texts in calls, so a test can compare a whole order of events with one list. A
 * typical test enqueues bundles, runs frames until a download starts, ends it with Finish and then
 * takes the recorded texts. A download stays under way until the test sets or fails its
 * completion, so each intermediate state can be examined.
 */
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "ORBSDK.ContentManagement/TestContent.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "ORBSDK.ContentManagement/downloads/BuiltInContentCatalogService.h"
#include "ORBSDK.ContentManagement/downloads/ContentDownloadQueueManager.h"
#include "ORBSDK.ContentManagement/downloads/DownloadSpeedValidator.h"
#include "ORBSDK.ContentManagement/downloads/ManifestsAvailabilityService.h"
#include "ORBSDK.ContentManagement/downloads/ManifestsSyncInfoService.h"
#include "Tillwick.Core/data/QVPlayerPrefs.h"

namespace Quorvel {

using enum ContentDownloadState;

class ContentDownloadTest : public ContentTest {
protected:
    // The members below are already built when this body runs, so the queue's events can be
    // subscribed to here, ahead of the first enqueued bundle.
    ContentDownloadTest() {
        availability.Initialize();
        // The inner lambda copies the pointer what, because note has returned long before an event
        // comes. The prefixes are literals and outlive it.
        const auto note = [this](const char* what) {
            return [=, this](const std::string& manifest) { calls.push_back(what + manifest); };
        };
        told.Add(queue.QueueElementDownloadStarted().Subscribe(note("start ")));
        told.Add(queue.QueueElementDownloadCompleted().Subscribe(note("end ")));
        told.Add(queue.QueueElementDownloadFailed().Subscribe(
            [this](const auto& failure) { calls.push_back("fail " + failure.Manifest); }));
        told.Add(queue.DownloadFinished().Subscribe([this](bool) { calls.push_back("finished"); }));
    }
    // Called from the initializer of catalog, before queue, availability and sync exist, so it may
    // use only what the base class provides. The bundles are added before the start.
    ContentCatalogService& StartCatalog() {
        for (const char* bundle : {"A", "B", "C"})
            content.AddBundle(bundle, {"Popup"});
        Start();
        return Get<ContentCatalogService>();
    }
    // Ends the newest download.
    void Finish(bool isThere = true) {
        // Both outcomes go through the completion of the last download in the list. A failure
        // travels as an exception, as a lost connection would.
        if (isThere)
            content.downloads.back().completion.Set();
        else
            content.downloads.back().completion.Fail(std::make_exception_ptr(Kiln::IOError("no network")));
        // The queue reacts in later frames. Three are enough to report the end and start the next
        // bundle: one Finish yields "end A" and "start B".
        Frame(3);
    }
    // Leaves calls empty, so each comparison covers just the events since the previous one.
    std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }
    using Calls = std::vector<std::string>;

    // The order of these members matters: preferences needs the folder's path, queue needs the
    // four members before it, and availability and sync need the services above them. told comes
    // last, so it is destroyed before the services it listens to.
    const Kiln::TemporaryFolder folder;
    Kiln::PreferencesStore preferences{folder.Path() + "/preferences.txt"};
    QVPlayerPrefs playerPrefs{preferences};
    DownloadSpeedValidator speed;
    ContentCatalogService& catalog = StartCatalog();
    ContentDownloadQueueManager queue{speed, catalog, Get<ManifestAssetsRegistry>(), content, playerPrefs};
    ManifestsAvailabilityService availability{catalog, queue};
    ManifestsSyncInfoService sync{catalog, availability};
    Kiln::Subscriptions told;
};

TEST_F(ContentDownloadTest, BundlesArriveOneAfterTheOtherOnceThePlayerAgrees) {
    // C is not listed and therefore counts as present. The permit is asked for the sum of the
    // queued bundles, 300 + 20 = 320 bytes.
    content.missingBytes = {{"A/AManifest.yaml", 300}, {"B/BManifest.yaml", 20}};
    std::uint64_t asked = 0;
    told.Add(queue.DownloadPermitRequested().Subscribe([&](std::uint64_t bytes) { asked = bytes; }));
    // The second A and the unknown name are not counted, which leaves 2 of the 4 names. B is then
    // refused because it is already waiting.
    EXPECT_EQ(queue.EnqueueManifestsToDownload({"A", "B", "A", "Unknown"}), 2);
    EXPECT_FALSE(queue.EnqueueManifestToDownload("B"));
    Frame(5);
    EXPECT_EQ(asked, 320U);
    EXPECT_EQ(queue.DownloadState(), AwaitingPermit);
    queue.SetDownloadPermitted(true);
    // A second store reads the same file, which proves that the permission was written at once and
    // not just kept in memory.
    EXPECT_EQ(Kiln::PreferencesStore(folder.Path() + "/preferences.txt").GetInt("idp"), 1);

    Frame(2);
    EXPECT_EQ(queue.DownloadState(), Downloading);
    // The bundle under way still counts as left: A is loading and B is waiting.
    EXPECT_EQ(queue.LeftToDownload(), 2U);
    float progress = 0;
    told.Add(
        queue.QueueElementDownloadProgressed().Subscribe([&](const auto& each) { progress = each.Share; }));
    // 75 of 300 bytes is a share of 0.25, which a float holds exactly, so the comparison needs no
    // tolerance.
    content.downloads.back().status.Set({.TotalBytes = 300, .DownloadedBytes = 75});
    Frame(2);
    EXPECT_EQ(progress, 0.25F);
    Finish();
    EXPECT_EQ(TakeCalls(), (Calls{"start A", "end A", "start B"}));
    Finish();
    EXPECT_EQ(TakeCalls(), (Calls{"end B", "finished"}));
    EXPECT_EQ(queue.DownloadState(), Completed);
}

TEST_F(ContentDownloadTest, AFailedDownloadIsRetriedUntilItLeavesTheQueue) {
    queue.PermissionValidationEnabled = false;
    queue.EnqueueManifestsToDownload({"A", "B"});
    Frame(2);
    // A fails but keeps its place at the front. After the delay it is started again, ahead of B.
    Finish(false);
    EXPECT_EQ(queue.DownloadState(), Delayed);
    Play(2.1);
    EXPECT_EQ(TakeCalls(), (Calls{"start A", "fail A", "start A"}));

    // Emptying the queue at any time doesn't hold up the next bundle.
    Finish(false);
    // C was never enqueued, so 2 bundles are released. The queue is now empty while it still waits
    // to retry A, and it must not start A again afterwards.
    EXPECT_EQ(queue.ReleaseManifestsFromDownload({"A", "B", "C"}), 2);
    Play(2.1);
    EXPECT_EQ(queue.DownloadState(), Completed);
    queue.EnqueueManifestsToDownload({"B"});
    Frame(2);
    Finish(false);
    // Releasing during the retry delay completes the queue at once, without waiting for the delay
    // to pass.
    queue.ReleaseAll();
    EXPECT_EQ(queue.DownloadState(), Completed);
    queue.EnqueueManifestsToDownload({"C"});
    Frame(2);
    queue.ReleaseAll(); // the download under way continues
    Finish();
    // "finished" appears once, after C arrived. The two times the queue was emptied after a
    // failure are not reported as finished.
    EXPECT_EQ(TakeCalls(), (Calls{"fail A", "start B", "fail B", "start C", "end C", "finished"}));
    EXPECT_EQ(queue.DownloadState(), Completed);
}

TEST_F(ContentDownloadTest, ASubscriberMayReleaseTheRemainingDownloads) {
    queue.PermissionValidationEnabled = false;
    // These subscribers change the queue from within its own event, so the queue must not rely on
    // its first element still being there after publishing.
    told.Add(queue.QueueElementDownloadCompleted().Subscribe([this](const auto&) { queue.ReleaseAll(); }));
    told.Add(queue.QueueElementDownloadFailed().Subscribe([this](const auto&) { queue.ReleaseAll(); }));
    // In the first round A arrives and B is dropped before it starts, so "finished" follows. In
    // the second round A fails and is dropped, so neither a retry nor "finished" follows.
    for (const bool isThere : {true, false}) {
        queue.EnqueueManifestsToDownload({"A", "B"});
        Frame(2);
        Finish(isThere);
        // Lasts longer than the retry delay, so an unwanted second "start A" would show up in the
        // calls.
        Play(2.1);
        EXPECT_EQ(queue.DownloadState(), Completed);
    }
    EXPECT_EQ(TakeCalls(), (Calls{"start A", "end A", "finished", "start A", "fail A"}));
}

TEST_F(ContentDownloadTest, ASlowDownloadIsReportedAfterTenMinutes) {
    struct Case {
        const char* name;
        std::uint64_t bytesPerSecond;
        double seconds;
        int warnings;
    };
    // The slow rows surround the limit of 600 seconds: none at 599, one at 601. By 640 seconds
    // there are three, so the warning repeats while the speed stays low.
    const Case cases[] = {
        {"fast", 30 * 1024, 700, 0},
        {"too slow", 10 * 1024, 599, 0},
        {"too slow for long", 10 * 1024, 601, 1},
        {"again", 10 * 1024, 640, 3},
        {"standing still", 0, 601, 1},
    };
    for (const auto& [name, bytesPerSecond, seconds, warnings] : cases) {
        // Each case gets a fresh validator and counter, which hide the fixture's members of the
        // same names, so no time carries over from the previous row.
        DownloadSpeedValidator speed;
        int told = 0;
        const auto warned = speed.LowDownloadSpeedDetected().Subscribe([&](bool) { ++told; });
        speed.StartTracking();
        for (std::uint64_t second = 1; static_cast<double>(second) <= seconds; ++second) {
            time.Advance(1);
            // The byte count is the total so far, not the amount per second. Even the fast case
            // reaches just 700 * 30,720 = 21,504,000 of 1,073,741,824 bytes, so no download
            // completes and ends the measurement.
            speed.AppendDownloadStatus({.TotalBytes = 1U << 30U, .DownloadedBytes = second * bytesPerSecond},
                                       "A");
        }
        EXPECT_EQ(told, warnings) << name;
        EXPECT_EQ(speed.IsDownloadSpeedNormal(), warnings == 0) << name;
        // Stopping also clears the low speed state, so the next download starts as normal.
        speed.StopTracking();
        EXPECT_TRUE(speed.IsDownloadSpeedNormal()) << name;
    }
}

TEST_F(ContentDownloadTest, ACallbackComesWhenAllItsBundlesAreThere) {
    content.missingBytes = {{"A/AManifest.yaml", 300}, {"B/BManifest.yaml", 20}};
    const auto note = [this](const char* what) { return [=, this] { calls.push_back(what); }; };
    // The returned handle controls the wait: ending the second one below is why "released" never
    // appears.
    const auto all = availability.CallbackWhenAllDownloaded(note("all"), {"A", "B", "C"});
    auto released = availability.CallbackWhenAllDownloaded(note("released"), {"A"});
    released.End();
    // An empty list is satisfied from the start, yet its callback comes in a later frame and not
    // from within this call.
    const auto none = availability.CallbackWhenAllDownloaded(note("none"), {});
    EXPECT_EQ(TakeCalls(), Calls());
    Frame(10);
    EXPECT_EQ(TakeCalls(), Calls{"none"});
    EXPECT_EQ(availability.SelectNotDownloaded({"A", "B", "C"}), (Calls{"A", "B"}));

    queue.PermissionValidationEnabled = false;
    queue.EnqueueManifestsToDownload({"B"});
    Frame(2);
    Finish();
    // The queue's completion alone marks B as downloaded; sync needs no check of its own.
    EXPECT_TRUE(sync.IsDownloaded("B"));
    EXPECT_EQ(TakeCalls(), (Calls{"start B", "end B", "finished"}));
    content.missingBytes.clear();
    for (const char* manifest : {"A", "B", "C"})
        sync.EnqueueForCheck(manifest);
    // Enqueued names make sync not ready. It becomes ready again when the flushed check has been
    // answered, and that answer for A also releases "all".
    EXPECT_FALSE(sync.IsReady().Value());
    sync.FlushCheckRequest();
    Frame(20);
    EXPECT_TRUE(sync.IsReady().Value());
    EXPECT_EQ(TakeCalls(), Calls{"all"});
    EXPECT_TRUE(ResultOf(availability.IsAllDownloadedToCatalogAsync({"A", "B", "C"})));

    content.missingBytes = {{"A/AManifest.yaml", 300}};
    // A was found downloaded above. Forgetting this makes the new callback wait instead of being
    // satisfied immediately.
    availability.Forget();
    const auto forgotten = availability.CallbackWhenAllDownloaded(note("forgotten"), {"A"});
    Frame(10);
    // Forgetting also drops the waiting callbacks, so marking A afterwards calls nobody.
    availability.Forget();
    availability.MarkAsDownloaded("A");
    Frame(10);
    EXPECT_EQ(TakeCalls(), Calls());

    const Kiln::LogSink log;
    content.isSilent = true;
    // B is unknown again after Forget. Without an answer from the content the callback keeps
    // waiting, and a later successful query for B by another caller releases it.
    const auto late = availability.CallbackWhenAllDownloaded(note("late"), {"B"});
    Frame(10);
    EXPECT_EQ(TakeCalls(), Calls());
    content.isSilent = false;
    EXPECT_TRUE(ResultOf(availability.IsAllDownloadedToCatalogAsync({"B"})));
    Frame(10);
    EXPECT_EQ(TakeCalls(), Calls{"late"});
}

TEST_F(ContentDownloadTest, ACallbackForABundleComesOnceThoughTheCacheIsDropped) {
    const auto note = [this](const std::string& manifest) { calls.push_back(manifest); };
    const auto waiting = sync.CallbackWhenAvailable("A", note);
    availability.MarkAsDownloaded("B");
    // B is already marked, so the callback runs inside this call, with no frame in between.
    const auto immediate = sync.CallbackWhenAvailable("B", note);
    EXPECT_EQ(TakeCalls(), Calls{"B"});

    // Drops what is known about the bundles but keeps the callback waiting for A.
    sync.DropCache();
    EXPECT_FALSE(sync.IsDownloaded("B"));
    for (int i = 0; i < 2; ++i) {
        for (const char* manifest : {"A", "B"})
            sync.EnqueueForCheck(manifest);
        sync.FlushCheckRequest();
        Frame(10);
        // The first round finds both bundles and calls only A's callback, since B's has already
        // been used. The second round finds them again and calls none.
        EXPECT_EQ(TakeCalls(), i == 0 ? Calls{"A"} : Calls());
        sync.DropCache();
    }
}

TEST_F(ContentDownloadTest, TheBuiltInCatalogIsCopiedToTheCache) {
    auto& facts = Kiln::ApplicationFacts::Current();
    // facts refers to state shared by the whole process, so a copy is kept and put back at the
    // end. The checks between are EXPECT, which go on after a failure; an ASSERT would return
    // before the restore.
    const auto before = facts;
    facts.assetsPath = facts.dataPath = folder.Path();
    using namespace BuiltInContentCatalogService;
    // With no built-in catalog there is nothing to copy, which is an error and leaves no cached
    // catalog behind.
    EXPECT_THROW(ExtractBuiltInToCache(), Kiln::IOError);
    EXPECT_FALSE(IsBuildInCatalogExist() || IsCachedCatalogExists());
    Kiln::WriteFileWhole(folder.Path() + "/build/catalog_1.0.json", "{}");
    // The file moves in two steps: from the build folder to the streaming assets, then by the
    // extraction to content/catalog_1.0.json.
    CatalogToStreamingAssets(folder.Path() + "/build", "1.0");
    EXPECT_TRUE(IsBuildInCatalogExist());
    ExtractBuiltInToCache();
    EXPECT_TRUE(IsCachedCatalogExists());
    EXPECT_EQ(Kiln::ReadFile(folder.Path() + "/content/catalog_1.0.json"), "{}");
    facts = before;
}

} // namespace Quorvel
