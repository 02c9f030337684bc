/*
 * Checks the token through which a user of content holds one bundle at a time. The constructor
 * prepares two good bundles and one with a broken prefab, then records each status change as its
 * number and the loaded, failed and completed events as words. TakeCalls empties that record, so
 * an expected string covers only what happened since the last take. Whether a bundle is really in
 * memory is asked of the load service, not of the token.
 */
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"

#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"
#include "ORBSDK.ContentManagement/TestContent.h"

namespace Quorvel {

using enum ManifestLoadResult;

class ManifestTokensServiceTest : public ContentTest {
protected:
    ManifestTokensServiceTest() {
        for (const char* bundle : {"Spring", "Summer", "Broken"})
            content.AddBundle(bundle, {"Popup"});
        content.broken = {"Broken/Prefabs/Popup.yaml"};
        Start();
        token = Get<ManifestTokensService>().GetTokenFor("offers");
        // Makes a listener that ignores its bool and notes a fixed word. The word is captured by
        // value since the listener outlives the call that makes it.
        const auto note = [this](const char* what) { return [=, this](bool) { calls.push_back(what); }; };
        told.Add(token->StatusChanged().Subscribe(
            [this](ContentStatus status) { calls.push_back(std::to_string(static_cast<int>(status))); }));
        told.Add(token->Loaded().Subscribe(note("loaded")));
        told.Add(token->Failed().Subscribe(note("failed")));
        told.Add(token->Completed().Subscribe(note("completed")));
    }
    std::string TakeCalls() { return Kiln::Join(std::exchange(calls, {}), " "); }
    bool IsLoaded(const std::string& bundle) {
        return Get<ManifestLoadService>().TryGetLoaded(bundle) != nullptr;
    }

    const Kiln::LogSink log;
    std::shared_ptr<ManifestedContentAccessToken> token;
    Kiln::Subscriptions told;
};

TEST_F(ManifestTokensServiceTest, ATokenHoldsOneBundleAtATime) {
    const auto first = token->LoadContentAsync("Spring");
    const auto joined = token->LoadContentAsync("Spring");
    const auto newer = token->LoadContentAsync("Summer");
    EXPECT_EQ(ResultOf(first), Superseded);
    EXPECT_EQ(ResultOf(joined), Superseded);
    EXPECT_EQ(ResultOf(newer), Loaded);
    // Three requests give a single 101: the token was loading all along, and the superseded
    // requests raise no events of their own.
    EXPECT_EQ(TakeCalls(), "101 201 loaded completed");
    EXPECT_EQ(token->Manifest(), "Summer");
    EXPECT_FALSE(IsLoaded("Spring"));

    const auto next = token->LoadContentOfFirstAvailableManifestAsync({"Unknown", "Spring"});
    // No frame has run yet: the old bundle stays until the new one is loaded.
    EXPECT_TRUE(IsLoaded("Summer"));
    EXPECT_EQ(ResultOf(next), Loaded);
    EXPECT_TRUE(IsLoaded("Spring") && !IsLoaded("Summer"));
    EXPECT_THROW((void)token->LoadContentOfFirstAvailableManifestAsync({}), Kiln::ArgumentError);
}

TEST_F(ManifestTokensServiceTest, ABundleStaysWhenTheNextOneCantBeLoaded) {
    EXPECT_EQ(ResultOf(token->LoadContentAsync("Spring")), Loaded);
    TakeCalls();
    EXPECT_EQ(ResultOf(token->LoadContentAsync("Broken")), Failed);
    EXPECT_EQ(TakeCalls(), "101 250 failed completed");
    EXPECT_EQ(ResultOf(token->LoadContentAsync("Unknown")), NotExists);
    // An unknown bundle goes straight to 252, without the 101 of a load that has begun.
    EXPECT_EQ(TakeCalls(), "252 failed completed");
    EXPECT_TRUE(IsLoaded("Spring"));
    EXPECT_TRUE(token->LoadContentAsync("Spring").IsDone()); // it was never unloaded
    EXPECT_EQ(TakeCalls(), "201 loaded completed");

    // Other code may release the bundle. The token then loads it again.
    Get<ResourcesRuntimeService>().Release("Spring");
    EXPECT_EQ(ResultOf(token->LoadContentAsync("Spring")), Loaded);
    EXPECT_TRUE(IsLoaded("Spring"));
}

TEST_F(ManifestTokensServiceTest, UnloadingCancelsTheLoadUnderWay) {
    const auto load = token->LoadContentAsync("Spring");
    EXPECT_TRUE(token->UnloadContentAsync().IsDone());
    EXPECT_EQ(ResultOf(load), Superseded);
    // A cancelled load raises neither failed nor completed, while unloading a loaded bundle, as
    // below, does end with completed.
    EXPECT_EQ(TakeCalls(), "101 202");
    EXPECT_EQ(ResultOf(token->LoadContentAsync("Spring")), Loaded);
    TakeCalls();
    EXPECT_TRUE(token->UnloadContentAsync().IsDone());
    EXPECT_EQ(TakeCalls(), "102 202 completed");
    EXPECT_TRUE(token->Manifest().empty());
    EXPECT_EQ(content.Living(), 0);
}

TEST_F(ManifestTokensServiceTest, ADisposedTokenReleasesEverything) {
    EXPECT_EQ(ResultOf(token->LoadContentAsync("Summer")), Loaded);
    const auto load = token->LoadContentAsync("Spring");
    // The token reaches neither of the awaited statuses, but the wait must still end, or its
    // caller would hang.
    const auto status = token->AwaitStatus(ContentStatus::Loaded, ContentStatus::FailedToLoad);
    Get<ManifestTokensService>().Release("offers");
    EXPECT_EQ(token->Status(), ContentStatus::Disposing);
    EXPECT_EQ(ResultOf(load), Superseded);
    EXPECT_EQ(ResultOf(status), ContentStatus::Disposing);
    Frame(10);
    EXPECT_EQ(token->Status(), ContentStatus::Disposed);
    EXPECT_EQ(content.Living(), 0);
    EXPECT_EQ(ResultOf(token->LoadContentAsync("Spring")), Superseded);
    // The fixture still holds the old token, so the new one can't happen to have the same address.
    EXPECT_NE(Get<ManifestTokensService>().GetTokenFor("offers"), token);
}

} // namespace Quorvel
