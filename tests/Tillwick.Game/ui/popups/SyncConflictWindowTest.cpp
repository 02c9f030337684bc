#include "Tillwick.Game/ui/popups/SyncConflictWindow.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/texts/KeysAsTexts.h"

namespace Quorvel::Tillwick {

namespace {

struct TwoFarms : ICloudSyncConflictResolver {
    CloudSyncSnapshotData Local() const override { return {.Level = 3, .Score = "400"}; }
    CloudSyncSnapshotData Cloud() const override { return cloud; }
    void PresentCloud(const CloudCopy&) override {}
    Kiln::Task<> ChooseLocal() override { return choice.Task(); }
    Kiln::Task<> ChooseCloud() override { return choice.Task(); }
    void PostponeConflict() override {}

    Kiln::TaskSource<> choice;
    CloudSyncSnapshotData cloud{.Level = 9, .Score = "1000", .LastPlayed = "Jan 5, 2024 13:00"};
};

struct GermanDates : KeysAsTexts {
    std::string PlainText(const std::string&, const std::vector<Kiln::FormatValue>&) const override {
        return "d.M.yyyy";
    }
};

} // namespace

TEST(SyncConflictDateTest, ShowsTimesOfTheServerOnThePlayersClock) {
    const Kiln::Engine abroad("no folder", {[] { return 0.0; }, [] { return std::int64_t{0}; },
                                            [](std::int64_t) { return 2 * 3600 * Kiln::ticksPerSecond; }});
    const std::pair<const char*, const char*> cases[] = {
        {"Jan 5, 2024 13:00", "Jan 5, 2024 15:00"},
        {"Dec 31, 2024 23:30", "Jan 1, 2025 01:30"},
        {"yesterday", "yesterday"},
        {"", ""},
    };
    for (const auto& [utc, local] : cases)
        EXPECT_EQ(SyncConflictWindow::ToDeviceLocalTime(utc, Consts::ConflictDateFormat), local);
}

class SyncConflictWindowTest : public Kiln::EngineTest {
protected:
    SyncConflictWindow& Open() {
        const auto services = Kiln::Container::Make();
        services->BindInstance<ICloudSyncConflictResolver>(resolver);
        services->BindInstance<const ILocalizationService>(texts);
        auto& object = engine.world.Make("Window");
        object.Inject(services);
        return object.AddComponent<SyncConflictWindow>();
    }

    TwoFarms resolver;
    const GermanDates texts;
    SyncConflictWindow& window = Open();
};

TEST_F(SyncConflictWindowTest, TheFarmsAreReadEachTimeItOpens) {
    EXPECT_EQ(window.CloudLevel.Value(), "9");
    EXPECT_EQ(window.CloudDate.Value(), "SDK.SyncPopup.LastPlayed 5.1.2024");
    resolver.cloud.Level = 10;
    window.Object().SetActive(false);
    window.Object().SetActive(true);
    EXPECT_EQ(window.CloudLevel.Value(), "10");
    EXPECT_EQ(window.LocalScore.Value(), "400");
}

TEST_F(SyncConflictWindowTest, OneChoiceIsCarriedOutAtATime) {
    window.OnChooseLocalClicked();
    EXPECT_TRUE(window.IsResolving.Value());
    resolver.choice.Set();
    Frame();
    EXPECT_FALSE(window.IsResolving.Value());
}

} // namespace Quorvel::Tillwick
