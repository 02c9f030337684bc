#include "AdFan.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/NumberText.h"
#include "Player.h"
#include "Road.h"

#include <cstdio>

namespace Quorvel::Tillwick {

static std::vector<Player> Family() {
    const std::vector<Habit> habits = {CollectCrops,  CollectSilo, FollowTutorial, ClaimLevels,
                                       ClaimCalendar, FollowGoals, OpenShoeboxes,  UpgradeSilo,
                                       SpendSeeds,    SpendCoins,  Harvest};
    auto withoutAds = habits;
    withoutAds.push_back(SkipGoalsWithAds);
    auto withAds = habits;
    withAds.insert(withAds.begin(), AdFan());
    return {{.name = "newcomer", .firstMinutes = 60, .habits = withoutAds},
            {.name = "visits", .firstMinutes = 10, .hours = {8, 13, 20}, .minutes = 5, .habits = withoutAds},
            {.name = "evenings", .firstMinutes = 10, .hours = {20}, .minutes = 10, .habits = withoutAds},
            {.name = "ads", .firstMinutes = 10, .hours = {8, 13, 20}, .minutes = 5, .habits = withAds}};
}

} // namespace Quorvel::Tillwick

// players [NAME [DAYS]]: what happens to one of them, or to all, in so many days. Ends with status 1 when
// somebody gets on too fast or too slowly.
int main(int argc, char** argv) {
    using namespace Quorvel::Tillwick;
    bool isFine = true;
    const Kiln::LogSink log([&](const Kiln::LogEntry& entry) {
        if (entry.level < Kiln::LogLevel::Error) return;
        std::fprintf(stderr, "%s\n", entry.text.c_str());
        isFine = false;
    });
    const std::string name = argc > 1 ? argv[1] : "";
    const int days = argc > 2 ? Kiln::Parse<int>(argv[2]) : 10;
    for (const auto& player : Family()) {
        if (!name.empty() && player.name != name) continue;
        const auto diary = player.Play(days);
        diary.Print(player.name);
        isFine &= KeepsToRoad(player.name, diary);
    }
    return isFine ? 0 : 1;
}
