#include "AdFan.h"
#include "Customer.h"
#include "Events.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/NumberText.h"
#include "Player.h"
#include "Road.h"

#include <cstdio>
#include <cstdlib>

namespace Quorvel::Tillwick {

static std::vector<Player> Family() {
    const std::vector<Habit> habits = {CollectCrops,  CollectSilo, FollowTutorial, ClaimLevels, ClaimEvents,
                                       ClaimCalendar, FollowGoals, OpenShoeboxes,  UpgradeSilo, Research,
                                       SpendSeeds,    SpendCoins,  Harvest};
    const auto with = [](std::vector<Habit> some, const std::vector<Habit>& more) {
        some.insert(some.end(), more.begin(), more.end());
        return some;
    };
    const std::vector<Habit> eventHabits = {CollectCrops, SpendSeeds, SpendCoins, Harvest};
    const auto saving = with(habits, {SkipGoalsWithAds, BuyLastingProfit});
    const auto hurried = with(habits, {SkipGoalsWithAds, BuyTime});
    const auto watching = with({AdFan()}, with(habits, {BuyLastingProfit}));

    const std::vector<Habit> planting = {CollectCrops, FollowTutorial, ClaimLevels, OpenShoeboxes,
                                         SpendCoinsOnCrops};

    const Answers none;
    const std::vector<double> threeTimes = {8, 13, 20};
    return {{"newcomer", 60, {}, 0, saving, eventHabits, none, 1, 0, 10},
            {"planter", 60, {}, 0, planting, {}, none, 1},
            {"visits", 10, threeTimes, 5, saving, eventHabits, none, 30},
            {"evenings", 10, {20}, 10, hurried, with(eventHabits, {BuyEventBoost}), none, 10},
            {"ads", 10, threeTimes, 5, watching, eventHabits, none, 10},
            {"called", 10, {}, 5, saving, eventHabits, {{"AskForNotificationsPopup", AllowMessages}}, 10},
            {"customer", 10, threeTimes, 5, saving, eventHabits, CustomerAnswers(), 10, 6}};
}

// Returns whether the progress is as planned.
static bool PlayAndCheck(const Player& player, int days, int luck, const std::string& saveFile,
                         bool isPrinted) {
    Diary diary;
    bool isFine = true;
    try {
        player.Play(days, luck, diary, saveFile);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", player.name.c_str(), error.what());
        isFine = false;
    }
    if (isPrinted) diary.Print(player.name);
    isFine &= KeepsToRoad(player.name, diary);
    if (!isFine) std::fprintf(stderr, "To repeat this: players %s %d %d\n", player.name.c_str(), days, luck);
    return isFine;
}

} // namespace Quorvel::Tillwick

// players [NAME [DAYS [LUCK [SAVE.json]]]]: lets one simulated player, or all, play for some days, and prints
// what they reach. Ends with status 1 if somebody progresses too fast or too slowly. LUCK seeds the random
// numbers; without it, some players try several seeds, and only the first try is printed. SAVE.json gets the
// farm at the end.
int main(int argc, char** argv) {
    setenv("LC_ALL", "C", true); // American phones, because the players can't answer questions about privacy
    using namespace Quorvel::Tillwick;
    bool isFine = true;
    const Kiln::LogSink log([&](const Kiln::LogEntry& entry) {
        if (entry.level < Kiln::LogLevel::Error) return;
        std::fprintf(stderr, "%s\n", entry.text.c_str());
        isFine = false;
    });
    const std::string name = argc > 1 ? argv[1] : "";
    const std::string saveFile = argc > 4 ? argv[4] : "";
    for (const auto& player : Family()) {
        if (!name.empty() && player.name != name) continue;
        const int days = argc > 2 ? Kiln::Parse<int>(argv[2]) : player.days;
        const int first = argc > 3 ? Kiln::Parse<int>(argv[3]) : 0;
        const int last = argc > 3 ? first : player.testRuns - 1;
        for (int luck = first; luck <= last; ++luck)
            isFine &= PlayAndCheck(player, days, luck, saveFile, luck == first);
    }
    return isFine ? 0 : 1;
}
