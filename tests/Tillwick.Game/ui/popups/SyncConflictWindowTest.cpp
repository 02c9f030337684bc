#include "Tillwick.Game/ui/popups/SyncConflictWindow.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/scenes/TreeBuilder.h"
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

TEST(SyncConflictDateTest, ShowsServerTimesInThePlayersTimeZone) {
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
    Kiln::SceneObject& Open() {
        const auto services = Kiln::Container::Make();
        services->BindInstance<ICloudSyncConflictResolver>(resolver);
        services->BindInstance<const ILocalizationService>(texts);
        const std::string card =
            ", SnapshotChooseCard: {_levelText: star/level, _scoreText: score, _gemsText: gems/amount, "
            "_dateText: date, _chooseButton: choose}, children: [{name: star, children: [{name: level, "
            "Text: }]}, {name: score, Text: }, {name: gems, children: [{name: amount, Text: }]}, "
            "{name: date, Text: }, {name: choose, Button: }]}";
        const auto made =
            Kiln::TreeBuilder(engine.templates)
                .Build(Kiln::Node::Parse(
                    "{name: Window, SyncConflictWindow: {_local: here, _remote: cloud, _spinnerView: wait}, "
                    "children: [{name: here" +
                        card + ", {name: cloud" + card + ", {name: wait}]}",
                    "Test"));
        return engine.world.Copy(*made, services);
    }
    std::string TextOf(const char* path) const {
        return window.FindChild(path)->Get<Kiln::Text>()->GetText();
    }

    TwoFarms resolver;
    const GermanDates texts;
    Kiln::SceneObject& window = Open();
};

TEST_F(SyncConflictWindowTest, TheFarmsAreReadEachTimeItOpens) {
    EXPECT_EQ(TextOf("cloud/star/level"), "9");
    EXPECT_EQ(TextOf("cloud/date"), "SDK.SyncPopup.LastPlayed 5.1.2024");
    EXPECT_EQ(TextOf("here/score"), "400 XP");
    EXPECT_TRUE(window.FindChild("cloud/choose")->IsActive());
    resolver.cloud = {}; // an unreadable farm can't be chosen
    window.SetActive(false);
    window.SetActive(true);
    EXPECT_EQ(TextOf("cloud/date"), "SDK.SyncPopup.Unreadable");
    EXPECT_FALSE(window.FindChild("cloud/choose")->IsActive());
}

TEST_F(SyncConflictWindowTest, OneChoiceIsCarriedOutAtATime) {
    const auto& other = *window.FindChild("cloud/choose")->Get<Kiln::Button>();
    window.Get<SyncConflictWindow>()->OnChooseLocalClicked();
    EXPECT_FALSE(other.IsInteractable());
    EXPECT_TRUE(window.FindChild("wait")->IsActive());
    resolver.choice.Set();
    Frame();
    EXPECT_TRUE(other.IsInteractable());
    EXPECT_FALSE(window.FindChild("wait")->IsActive());
}

TEST_F(SyncConflictWindowTest, ClosingTheWindowDuringAChoiceCausesNoError) {
    const Kiln::LogSink log;
    window.Get<SyncConflictWindow>()->OnChooseLocalClicked();
    window.DestroyNow();
    resolver.choice.Set(); // the server's response
    Frame(2);
    EXPECT_TRUE(log.Entries().empty());
}

} // namespace Quorvel::Tillwick
