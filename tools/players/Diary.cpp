/*
 * Turns repeated looks at the farm into a list of first times and new records. Observations go
 * through Note, which keeps the maximum for each pair of what and which and appends an entry only
 * when it is beaten. LookAt sets the clock that Note stamps on entries, so popups noted between
 * two looks carry the time of the earlier one. A visit runs from BeginVisit through NotePopups to
 * EndGreeting, and the season's figures compare this look with the last.
 */
#include "Diary.h"

#include "Farm.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Popups.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace Quorvel::Tillwick {

// Amounts recorded for one pair only rise, so the first match tells when the amount was reached.
const Diary::Entry* Diary::Find(const std::string& what, const std::string& which, BigDouble amount) const {
    const auto entry = std::ranges::find_if(_entries, [&](const Entry& other) {
        return other.what == what && other.which == which && other.amount >= amount;
    });
    return entry == _entries.end() ? nullptr : &*entry;
}

void Diary::Note(const std::string& what, const std::string& which, BigDouble amount) {
    auto& most = _most[{what, which}];
    // An equal amount adds nothing, so a fact that is noted with 1, such as an unlocked plot, gets
    // one entry for good.
    if (amount <= most) return;
    most = amount;
    _entries.push_back({_now, what, which, amount});
}

void Diary::BeginVisit() {
    ++_visits;
    _isGreeting = true;
    _popups.clear();
    _offers.clear();
}

void Diary::NotePopups(const std::vector<std::string>& opened) {
    for (const auto& popup : opened) {
        Note("popup", popup, 1);
        if (_isGreeting) _popups.push_back(popup);
        if (!IsOffer(popup)) continue;
        _offers.push_back(popup);
        // The list itself is the key: offers A and then B give "A" with 1 and "A, B" with 2. The
        // same list in a later visit adds nothing.
        Note("popups that sell", Kiln::Join(_offers, ", "), static_cast<int>(_offers.size()));
    }
}

void Diary::EndGreeting() {
    _isGreeting = false;
    // The popups of the very first visit are not recorded as a greeting.
    if (_visits > 1 && !_popups.empty())
        Note("popups that greet", Kiln::Join(_popups, ", "), static_cast<int>(_popups.size()));
}

void Diary::LookAt(const Farm& farm) {
    // Zero stands for no look yet.
    if (_start == 0) _start = farm.UtcTicks();
    _now = static_cast<double>(farm.UtcTicks() - _start) / Kiln::ticksPerSecond;
    const auto& game = farm.Game();
    // Looks at all current events, even from the main farm: an event's last goal takes the player home before
    // the next look.
    for (const auto& [id, event] : game.Player.EventStates)
        if (event->EventStartTime.Value() > 0 && event->EventEndTime.Value() > farm.UtcTicks())
            LookAtEvent(*event);
    if (!game.IsMainLocation()) return;
    LookAtSeason(game.CurrentLocation, game.Player.LifetimeEarnings.Value());
    LookAtPlots(game);
    LookAtPlayer(game.Player);
}

void Diary::LookAtEvent(const EventState& event) {
    const auto length = event.EventEndTime.Value() - event.EventStartTime.Value(); // from the first visit on
    // 8640 seconds are a tenth of a day: 100000 seconds give 11.57, rounded to 12, so 1.2 days.
    Note("event", event.ID(), std::round(static_cast<double>(length) / Kiln::ticksPerSecond / 8640) / 10);
    Note("event's beds", event.ID(),
         std::ranges::count_if(event.FarmState, [](const auto& bed) { return !bed.second->Locked.Value(); }));
    Note("event's harvests", event.ID(), event.HarvestsDone.Value());
    Note("event's seeds", event.ID(), event.PrestigePoints.Value());
    Note("event's goals", event.ID(),
         std::ranges::count_if(event.GoalStates, [](const auto& goal) { return goal->Completed.Value(); }));
}

void Diary::LookAtPlots(const GameService& game) {
    for (const auto& plot : game.Plots.UnlockedPlots) {
        const auto position = std::to_string(plot->Data->FarmPosition);
        Note("plot", position, 1);
        Note("farmer", position, plot->State->Farmer.Value() ? 1 : 0);
        Note("milestone", position,
             plot->Data->Economy->PreviousMilestone(plot->State->ProductionAmount.Value()));
    }
    for (const auto& item : game.CurrentLocation.CashUpgradeItems)
        Note("upgrade", item->id, 1);
    for (const auto& item : game.CurrentLocation.SeedUpgradeItems)
        Note("seed upgrade", item->id, 1);
}

void Diary::LookAtSeason(const EventState& location, BigDouble earned) {
    if (std::exchange(_harvests, location.HarvestsDone.Value()) != _harvests) {
        // _harvests holds the new count by now, and this count numbers the season that has just
        // ended.
        const auto number = std::to_string(_harvests);
        // 360 seconds are a tenth of an hour: 5400 seconds give 15, so 1.5 hours.
        Note("season's hours", number, std::round((_now - _seasonStart) / 360) / 10);
        Note("season's coins", number, earned - _earnedBefore);
        // _seeds is still the balance at the last look: going from 100 to 250 gives 150 seeds, and
        // 2.5 times as many. The ratio is left out below one seed, which also avoids dividing by
        // zero.
        Note("season's seeds", number, location.PrestigePoints.Value() - _seeds);
        if (_seeds >= 1) Note("seeds times", number, location.PrestigePoints.Value() / _seeds);
        _seasonStart = _now;
        _earnedBefore = earned;
    }
    // Updated at every look of the season, so that the next harvest is compared with the balance
    // just before it.
    _seeds = location.PrestigePoints.Value();
}

void Diary::LookAtPlayer(const PlayerData& player) {
    Note("level", "", player.Level.Value());
    Note("silo", "", player.PurchasedSiloLevel.Value());
    Note("goals", "", player.PlayerGoalsCompleted.Value());
    Note("gems", "", player.CumulativeGems.Value());
    Note("tokens", "", player.LifetimeResearchTokens.Value());
    Note("lasting profit", "", player.gemBonusMultiplier.Value());
    int research = 0;
    for (const auto& [id, node] : player.TechTreeNodeProgress)
        research += node->Level.Value();
    Note("research", "", research);
    for (const auto feature : Kiln::EnumValues<FeatureUnlock>())
        if (RewardService::ToFeature(*player.Features, feature).Value())
            Note("feature", Kiln::EnumText(feature), 1);
    // Level 3 with 12 pieces is noted as 3.12, so one more piece is already a new maximum.
    for (const auto& card : player.CardDatas) // each piece counts as a hundredth of a level
        Note("card", card->IngredientName,
             static_cast<int>(card->CardLevels.Value()) +
                 static_cast<double>(card->UnlockedPieces.Size()) / 100);
}

// Three digits are enough to compare.
static std::string Text(BigDouble amount) {
    // Below exponent 6 the number is written out, 1234.567 as 1234.57. From there on, numerator
    // 1.5 with exponent 9 becomes 1.50E9.
    if (amount.exponent() < 6) return Kiln::FormatValue(amount.ToDouble()).Text("0.##");
    return Kiln::Format("{0:F2}E{1}", amount.numerator(), amount.exponent());
}

void Diary::Print(const std::string& player) const {
    for (const auto& entry : _entries) {
        // Drops the fraction of a second. Days count from 0: 93784 seconds print as day 1,
        // 02:03:04.
        const auto seconds = static_cast<int>(entry.seconds);
        std::printf("%s\t%d\t%02d:%02d:%02d\t%s\t%s\t%s\n", player.c_str(), seconds / 86400,
                    seconds / 3600 % 24, seconds / 60 % 60, seconds % 60, entry.what.c_str(),
                    entry.which.c_str(), Text(entry.amount).c_str());
    }
}

} // namespace Quorvel::Tillwick
