/*
 * Turns the player's saved numbers into texts for the statistics page. Init builds each stream by
 * mapping a live value, so the page changes along with the game, and Describe makes the streams
 * available to layouts by name. The only action is the way back, which sets the open menu in the
 * shared UIState.
 */
#include "Tillwick.Game/ui/popups/UIPlayerStats.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIPlayerStats> listed;

// For amounts that can grow too large to be written out in full.
static std::string ThreeDigits(BigDouble amount) { return PlayerNumbers::Amount(amount, 3); }
static std::string Whole(std::int32_t number) { return std::to_string(number); }

void UIPlayerStats::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIPlayerStats>(info)
        .Member("HarvestsDone", &UIPlayerStats::HarvestsDone)
        .Member("LifeTimeEarnings3Digits", &UIPlayerStats::LifeTimeEarnings3Digits)
        .Member("LifetimeSeeds", &UIPlayerStats::LifetimeSeeds)
        .Member("GoalsCompleted", &UIPlayerStats::GoalsCompleted)
        .Member("LifetimeGiftsOpened", &UIPlayerStats::LifetimeGiftsOpened)
        .Member("LifeTimeGiftsSent", &UIPlayerStats::LifeTimeGiftsSent)
        .Member("LifetimeShoeboxes", &UIPlayerStats::LifetimeShoeboxes)
        .Member("UnlockedIngredients", &UIPlayerStats::UnlockedIngredients)
        .Member("Experience", &UIPlayerStats::Experience)
        .Member("TapsInfLifeTime", &UIPlayerStats::TapsInfLifeTime)
        .Member("HoursPlayed", &UIPlayerStats::HoursPlayed)
        .Member("PlayerTitle", &UIPlayerStats::PlayerTitle)
        .Member("PlayerLevel", &UIPlayerStats::PlayerLevel)
        .Operation("GoBackToPreviousMenu", &UIPlayerStats::GoBackToPreviousMenu);
}

// The streams are assigned here and have no source before. Some of their functions keep references
// to the player, the time service and the localization, so these must outlive the streams.
void UIPlayerStats::Init(const GameService& game, const GachaService& gacha,
                         const ILocalizationService& localization, const ITimeService& timeService) {
    const auto& player = game.Player;
    HarvestsDone = player.HarvestsDone.Map(Whole);
    LifeTimeEarnings3Digits = player.LifetimeEarnings.Map(ThreeDigits);
    LifetimeSeeds = player.CumulativePrestigePoints.Map(ThreeDigits);
    GoalsCompleted = player.PlayerGoalsCompleted.Map(Whole);
    LifetimeGiftsOpened = player.LifeTimeGiftsOpened.Map(Whole);
    LifeTimeGiftsSent = player.LifeTimeGiftsSent.Map(Whole);
    // 0 gives "N/A" and 3 gives "3".
    LifetimeShoeboxes =
        player.LifetimeShoeboxes.Map([](std::int32_t boxes) { return boxes == 0 ? "N/A" : Whole(boxes); });
    UnlockedIngredients = gacha.UnlockedIngredients.Map(Whole);
    // PlayerXp::Shown turns the stored fraction into the number to display, so the rounding rule
    // stays with PlayerXp.
    Experience =
        player.Experience.Map([](float experience) { return std::to_string(PlayerXp::Shown(experience)); });
    TapsInfLifeTime = player.TapsInLifetime.Map(Whole);
    // Time played has no property to follow, so it is asked for again at an interval. StartWith
    // gives the page a text at once instead of after the first interval. The second 60 turns
    // minutes into hours: 125 minutes give 2.
    HoursPlayed = Kiln::Interval(60).StartWith(0).Map([&player, &timeService](std::int64_t) {
        return std::to_string(player.MinutesPlayed(timeService.NowTicks()) / 60);
    });
    // The level holds only the key of its title, which is translated whenever the level changes.
    PlayerTitle = game.PlayerXp.CurrentLevel.Map(
        [&localization](const PlayerXpLevel& level) { return localization.Text(level.titleKey); });
    PlayerLevel = game.PlayerXp.PlayerLevel.Map(Whole);
}

// Reads the previous menu at the moment of the tap, and changes the open menu only through
// UIState, where others can follow it.
void UIPlayerStats::GoBackToPreviousMenu() { _uiState->MenuOpen.Set(_uiState->PreviousMenuOpen.Value()); }

} // namespace Quorvel::Tillwick
