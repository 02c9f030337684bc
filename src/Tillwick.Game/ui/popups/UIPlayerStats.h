/*
 * Offers the statistics as streams of finished texts, which Init assigns from the game's live
 * values. Nothing may subscribe to them before Init has run.
 */
#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class GachaService;
class GameService;
class ILocalizationService;
class UIState;

// The player's statistics, as texts for their page.
class UIPlayerStats : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameService& game, const GachaService& gacha, const ILocalizationService& localization,
              const ITimeService& timeService);
    // Names the method that receives the services, so its parameters decide what must be provided.
    static constexpr auto Injection = &UIPlayerStats::Init;

    Kiln::Stream<std::string> HarvestsDone;
    Kiln::Stream<std::string> LifeTimeEarnings3Digits;
    // Comes from the cumulative prestige points and, like the earnings, is shortened to three
    // digits.
    Kiln::Stream<std::string> LifetimeSeeds;
    Kiln::Stream<std::string> GoalsCompleted;
    Kiln::Stream<std::string> LifetimeGiftsOpened;
    Kiln::Stream<std::string> LifeTimeGiftsSent;
    Kiln::Stream<std::string> LifetimeShoeboxes; // "N/A" for 0, because older saves didn't count them
    Kiln::Stream<std::string> UnlockedIngredients;
    Kiln::Stream<std::string> Experience;
    Kiln::Stream<std::string> TapsInfLifeTime;
    Kiln::Stream<std::string> HoursPlayed; // whole hours, including this session
    Kiln::Stream<std::string> PlayerTitle;
    Kiln::Stream<std::string> PlayerLevel;

    void GoBackToPreviousMenu();

private:
    // Used only for going back; the statistics get their sources through Init.
    Kiln::Need<UIState> _uiState{*this};
};

} // namespace Quorvel::Tillwick
