#include "Tillwick.Game/boot/ContentBootSteps.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/CampaignDownloadWait.h"
#include "Tillwick.Game/campaigns/TestLifecycles.h"

namespace Quorvel::Tillwick {

namespace {

struct Content : IContentCatalogService, IManifestLoadService, TestLifecycles {
    Kiln::Task<> InitializeAsync() override {
        ++started;
        return work.Task();
    }
    bool IsContentCatalogsAccessible() const override { return isAccessible; }
    Kiln::Task<> LoadAllAlwaysAsync() override {
        ++started;
        return work.Task();
    }
    void SetLoading(bool loading) {
        Set("a", loading ? CampaignContentState::Loading : CampaignContentState::Ready);
    }

    int started = 0;
    Kiln::TaskSource<> work;
    bool isAccessible = false;
};

class ContentBootStepsTest : public Kiln::EngineTest {
protected:
    // Runs the step for two frames, enough to notice finished work. Returns its status.
    LoadingStatus StatusOf(const Kiln::Stream<LoadingStatus>& step) {
        auto status = LoadingStatus::Loading;
        const auto subscription = step.Subscribe([&](LoadingStatus next) { status = next; });
        Frame(2);
        return status;
    }

    const Kiln::LogSink log;
    Content content;
    ContentBootSteps steps{content, content, content};
};

TEST_F(ContentBootStepsTest, FinishedWorkIsNotRepeated) {
    EXPECT_EQ(StatusOf(steps.LoadAlwaysBundles()), LoadingStatus::Loading);
    content.work.Set();
    EXPECT_EQ(StatusOf(steps.LoadAlwaysBundles()), LoadingStatus::Ready);
    EXPECT_EQ(StatusOf(steps.LoadAlwaysBundles()), LoadingStatus::Ready);
    EXPECT_EQ(content.started, 2);
    content.isAccessible = true;
    EXPECT_EQ(StatusOf(steps.InitializeCatalog()), LoadingStatus::Ready);
    EXPECT_EQ(content.started, 2);
}

TEST_F(ContentBootStepsTest, AFailedStepIsSkippedAndLoggedAsAnErrorOnce) {
    content.work.Fail(std::make_exception_ptr(Kiln::IOError("no disk")));
    const std::string report =
        "[Content] Boot step InitializeCatalog failed, the game starts without it: IOError: no disk";
    EXPECT_EQ(StatusOf(steps.InitializeCatalog()), LoadingStatus::Ready);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, report));
    EXPECT_FALSE(log.Has(Kiln::LogLevel::Warning, report));
    EXPECT_EQ(StatusOf(steps.InitializeCatalog()), LoadingStatus::Ready);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, report));
}

// The times are in seconds since the wait began.
struct CampaignCase {
    const char* name;
    CampaignFetchStatus first;
    double settledAt;
    CampaignFetchStatus settled;
    double loadedAt;
    double readyAt;
};

TEST_F(ContentBootStepsTest, TheStartWaitsOnlyBrieflyForCampaigns) {
    using enum CampaignFetchStatus;
    const CampaignCase cases[] = {
        {"all there", Received, 0, Received, 0, 0},
        {"no connection", Fetching, 1, Failed, 9, 1},
        {"content takes longer", Fetching, 1, Received, 3, 3},
        {"no answer", Fetching, 6, Received, 0, 5},
        {"endless content", Received, 0, Received, 9, 5},
    };
    for (const auto& each : cases) {
        Kiln::TimerQueue scheduler;
        Kiln::Property<CampaignFetchStatus> status(each.first);
        content.SetLoading(each.loadedAt > 0);
        const auto settle = scheduler.At(each.settledAt, [&] { status.Set(each.settled); });
        const auto load = scheduler.At(each.loadedAt, [&] { content.SetLoading(false); });
        std::vector<double> readyAt;
        const auto wait = CampaignDownloadWait::Run(true, status, steps.IsAnyLoadingAssets,
                                                    Kiln::TimeSpan::FromSeconds(5), scheduler)
                              .Subscribe([&](LoadingStatus) { readyAt.push_back(scheduler.Now()); });
        scheduler.Advance(10);
        EXPECT_EQ(readyAt, std::vector{each.readyAt}) << each.name;
    }
    EXPECT_EQ(StatusOf(CampaignDownloadWait::Run(false, Kiln::Property(Fetching), {},
                                                 Kiln::TimeSpan::FromSeconds(5), Kiln::MainThread())),
              LoadingStatus::Ready);
}

} // namespace

} // namespace Quorvel::Tillwick
