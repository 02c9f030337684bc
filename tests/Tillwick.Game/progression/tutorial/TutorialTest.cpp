/*
 * Plays the tutorial on a whole farm scene kept in a temporary folder, and checks that it can be
 * resumed, skipped ahead and finished with its rewards paid once. StartAt writes a save at the
 * wanted step and restarts the scene from it. From there ClaimLevelsAndShow brings up the current
 * goal, Do performs the deed for it, and PlayToTheEnd alternates the two. The tests read progress
 * from the saved step or from the step that the goals display.
 */
#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/progression/tutorial/TutorialInstaller.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The tutorial with the shipped tables, for a player who does what it asks for.
class TutorialTest : public testing::Test {
protected:
    static constexpr int completed = static_cast<int>(TutorialStep::completed);

    TutorialTest() {
        SetUpGame(_folder.Path());
        farm.emplace(Kiln::Settings(Kiln::Settings::DefaultPath()), GameSettings(),
                     [](Kiln::Container& container) { container.Install<TutorialInstaller>(); });
    }
    ~TutorialTest() override {
        // The scene has to go first, while the facts and the folder it was built with still exist.
        // Left to the members' own order, the folder would be destroyed before the scene.
        farm.reset();
        Kiln::ApplicationFacts::Current() = _before;
    }

    PlayerData& Player() const { return farm->Game().Player; }
    TutorialPlayerGoals& Goals() const { return farm->Get<TutorialPlayerGoals>(); }
    int Step() const { return Player().PlayerGoalStep.Value(); }

    // Starts a new game at this step of the tutorial.
    void StartAt(int step) {
        // An empty folder makes the first restart begin without a save of an earlier round.
        // Experience and gems are then zeroed, so that the totals checked later count just what
        // the tutorial pays.
        std::filesystem::remove_all(_folder.Path());
        std::filesystem::create_directories(_folder.Path());
        farm->Restart();
        Player().PlayerGoalStep.Set(step);
        Player().Experience.Set(0);
        Player().Gems.Set(0);
        Restart();
    }
    void Restart() {
        farm->saves->saveLoad.Save(Player(), "test");
        farm->Restart();
    }
    void ClaimLevelsAndShow() {
        // Goes up one level at a time, since setting a level decides whether the next one can be
        // claimed.
        while (farm->Game().PlayerXp.CanUpgrade.Value())
            Player().Level.Set(Player().Level.Value() + 1);
        Goals().SetupStep();
    }
    void OpenBed(int position) {
        // An open bed is left alone, so repeating the deed after a restart does no harm.
        if (farm->Plot(position).State->Locked.Value()) farm->Open(position);
    }
    // The step is the index into the deeds, so it must lie from 0 up to completed - 1. Money is
    // set, not added: step 6 leaves exactly 200 coins.
    void Do(int step) {
        auto& ui = *farm->Game().UI;
        const std::function<void()> deeds[completed] = {
            [&] { OpenBed(1); },
            [&] { Player().Money.Set(20); },
            [&] { ui.ToggleMenuOn.Set(true); },
            [&] { farm->Plot(1).State->ProductionAmount.Set(5); },
            [&] { ui.ToggleMenuOn.Set(false); },
            [&] { OpenBed(2); },
            [&] { Player().Money.Set(200); },
            [&] { farm->Plot(1).State->Farmer.Set(true); },
            [&] { ui.CloudEventShown.Set(true); },
            [&] { OpenBed(4); },
            [&] { ui.SunEventShown.Set(true); },
            [&] { OpenBed(5); },
            [&] { OpenBed(6); },
        };
        deeds[step]();
    }
    // Plays the tutorial. Returns where it ends or gets stuck.
    int PlayToTheEnd() {
        // Allows two deeds per step on average, for steps that must be repeated, and still ends if
        // a step can't be completed.
        for (int deeds = 0; deeds < 2 * completed && Step() < completed; ++deeds) {
            ClaimLevelsAndShow();
            // Showing a goal may itself complete the last step, and no deed exists for completed.
            if (Step() < completed) Do(Step());
        }
        ClaimLevelsAndShow();
        return Goals().VisualStep.Value();
    }
    void ExpectAllPaidOnce() {
        EXPECT_EQ(Player().Experience.Value(), 455);
        EXPECT_EQ(Player().Gems.Value(), 20);
        // Exact totals above reveal a reward paid twice. Here, rewards other than unlocks pass by
        // the first operand, and unlocks must have switched on their feature.
        for (const auto& row : farm->Game().TutorialRewards)
            for (const auto& reward : row.ExtraRewards)
                EXPECT_TRUE(reward.Type != RewardType::unlock ||
                            farm->Get<RewardService>().ToFeature(reward.FeatureUnlock()).Value())
                    << "of step " << row.Step;
    }

    const Kiln::LogSink log;
    // Built in the constructor's body, because SetUpGame has to run before it.
    std::optional<FarmScene> farm;

private:
    // Taken before the constructor's body runs, so it holds the facts from before SetUpGame.
    const Kiln::ApplicationFacts _before = Kiln::ApplicationFacts::Current();
    const Kiln::TemporaryFolder _folder;
};

TEST_F(TutorialTest, ContinuesFromEachStepAfterARestart) {
    for (int step = 0; step < completed; ++step)
        for (const bool isShown : {false, true}) {
            // The same totals are expected from each starting step, so rewards of the earlier
            // steps have to be made up for.
            SCOPED_TRACE(testing::Message() << "step " << step << (isShown ? " done" : " just begun"));
            StartAt(step); // like an old save, without the rewards of earlier steps
            ClaimLevelsAndShow();
            if (isShown) Do(Step());
            Restart();
            EXPECT_EQ(PlayToTheEnd(), completed);
            ExpectAllPaidOnce();
        }
}

TEST_F(TutorialTest, StepsAlreadyDoneAreSkipped) {
    StartAt(0);
    for (const int position : {1, 2, 4, 5, 6})
        OpenBed(position);
    farm->Plot(1).State->ProductionAmount.Set(7);
    farm->Plot(1).State->Farmer.Set(true);
    Player().Money.Set(1000);
    auto& planting = farm->Game().UI->ToggleMenuOn;
    ClaimLevelsAndShow();
    // The two calls pass steps 0 and 1, as bed 1 is open and there are more than 20 coins. Step 2
    // still waits for planting mode, and the 7 carrots then satisfy step 3 at once.
    ClaimLevelsAndShow();
    planting.Set(true);
    EXPECT_EQ(Step(), static_cast<int>(TutorialStep::exit_planting_mode));
    planting.Set(false);
    for (const auto next :
         {TutorialStep::collect_coins2, TutorialStep::automate_carrots, TutorialStep::cloud}) {
        ClaimLevelsAndShow();
        EXPECT_EQ(Step(), static_cast<int>(next));
    }
    EXPECT_EQ(PlayToTheEnd(), completed);
    ExpectAllPaidOnce();
}

TEST_F(TutorialTest, LeadsThePlayerBackToUnfinishedPlanting) {
    StartAt(2);
    ClaimLevelsAndShow();
    auto& planting = farm->Game().UI->ToggleMenuOn;
    planting.Set(true);
    ClaimLevelsAndShow();
    farm->Plot(1).State->ProductionAmount.Set(4);
    planting.Set(false);
    // With 4 of 5 planted, the goal shown falls back to entering planting mode. The fifth then
    // completes step 3.
    EXPECT_EQ(Goals().VisualStep.Value(), 2);
    planting.Set(true);
    farm->Plot(1).State->ProductionAmount.Set(5);
    EXPECT_EQ(Step(), 4);
}

TEST_F(TutorialTest, TheShopGivesMissingCoinsOnce) {
    StartAt(7);
    Player().Money.Set(150);
    auto& menu = farm->Get<UIState>().MenuOpen;
    menu.Set(Menu::FarmImprovementsFullscreen);
    EXPECT_EQ(Player().Money.Value(), 150); // the goal isn't shown yet
    ClaimLevelsAndShow();
    // The menu has been open since before the goal was shown, yet the missing 50 coins arrive now.
    EXPECT_EQ(Player().Money.Value(), 200);
    menu.Set(Menu::None);
    Player().Money.Set(0);
    menu.Set(Menu::FarmImprovementsFullscreen);
    EXPECT_EQ(Player().Money.Value(), 0);
}

} // namespace Quorvel::Tillwick
