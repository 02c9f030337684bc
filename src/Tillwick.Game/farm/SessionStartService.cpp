/*
 * Decides after a time away which greetings may be shown, and carries the last session's figures
 * over into the new one. Initialize sets up separate streams that live with the farm. One waits
 * until the time away is counted and any sync conflict is settled, then lets Decide set the three
 * greeting flags. Another pairs the previous session's start with the next change of the session
 * number and passes it to TiwSessionStarted. The checks read the state that TimeAway has just
 * updated, so they must not run before it.
 */
#include "Tillwick.Game/farm/SessionStartService.h"

#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/ads/IWelcomeAdCooldown.h"
#include "Tillwick.Game/config/LocationSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>
#include <cstdlib>

namespace Quorvel::Tillwick {

// Takes ticks and gives whole minutes, with the rest cut off: 119 seconds count as 1.
static std::int64_t MinutesBetween(std::int64_t from, std::int64_t to) {
    return (to - from) / (60 * Kiln::ticksPerSecond);
}

SessionStartService::SessionStartService(GameService& game, const TimeAway& timeAway, const Weather& weather,
                                         const IWelcomeAdCooldown& welcomeCooldown,
                                         const IConnectivityService& connectivity, const UIState& uiState,
                                         PopupHost& popups)
    : _game(game), _timeAway(timeAway), _weather(weather), _welcomeCooldown(welcomeCooldown),
      _connectivity(connectivity), _uiState(uiState), _popups(popups) {}

// Dereferences the farm at once, so the game must have one before this is called.
void SessionStartService::Initialize() {
    auto& farm = *_game.Farm;
    auto& player = _game.Player;
    farm.Add(player.CloudSyncConflict.Subscribe([this](bool open) { ShowCloudSyncConflict.Set(open); }));
    // Another menu may replace this popup. It then opens again, until the player has chosen.
    farm.Add(RXExt::EmitWhenEnabled(_uiState.MenuOpen, ShowCloudSyncConflict)
                 .Filter([](const Menu::Handle& menu) { return menu == Menu::None; })
                 .Subscribe([this](const Menu::Handle&) {
                     _conflict = _popups.Ask({.Name = "CloudSyncSelection",
                                              .Urgency = PopupUrgency::Choice,
                                              .QuietSeconds = 0.1,
                                              .IsDue = ShowCloudSyncConflict,
                                              .Menu = Menu::SyncPopup});
                 }));

    // Waits a frame: the session number changes in the same frame in which the farm is updated, perhaps only
    // afterwards. A choice between two farms comes before any greeting.
    farm.Add(_timeAway.Counted.DelayFrames(1)
                 .SwitchMap([this](float) { return ShowCloudSyncConflict.First(RXExt::IsFalse); })
                 .Subscribe([this](bool) {
                     const int session = _game.Player.SessionNumber.Value();
                     // Stores the new number and compares the old one in one step. If time away is
                     // counted twice in session 7, the first pass finds 6 and decides, and the
                     // second finds 7 and does nothing. The empty optional equals no number, so
                     // the first pass of all decides too.
                     if (std::exchange(_decidedFor, session) != session) Decide();
                 }));
    // Waits for the new session's report, which contains the counts of the last session.
    farm.Add(
        RXExt::Previous(player.LastSessionStart)
            .SwitchMap([number = Kiln::ReadOnlyProperty(player.SessionNumber)](std::int64_t previousStart) {
                // Passes over the number that is already there and takes just the next one, so
                // each previous start is handled at most once.
                return number.Skip(1).First().Map([previousStart](int) { return previousStart; });
            })
            .Subscribe([this](std::int64_t previousStart) { TiwSessionStarted(previousStart); }));
}

// Payday rules out the welcome but not the gift, so the gift can be offered along with either of
// them.
void SessionStartService::Decide() {
    ShowPayday.SetAndNotify(CheckSessionGoodForPayday());
    CanGiveGachaGift.SetAndNotify(CheckSessionGoodForGachaGift());
    ShowWelcomeBack.SetAndNotify(EvaluateAndLogWelcomeBack());
}

bool SessionStartService::CheckSessionGoodForPayday() const {
    return notBlockingGameState() && isPaydayTime();
}

bool SessionStartService::CheckSessionGoodForGachaGift() const {
    // The time away is 0 if none was counted or the clock was set back, and then there is no gift.
    return notBlockingGameState() && _timeAway.lastSecsAwayFromGame > 0 && hasGoldToCollect();
}

// Logs the reasons if a returning player isn't welcomed.
bool SessionStartService::EvaluateAndLogWelcomeBack() const {
    // Evaluates every reason instead of stopping at the first, so that the log names all that
    // apply, for example "no, payday, nothing to collect".
    const std::pair<const char*, bool> reasons[] = {
        {"no internet", !_connectivity.InternetConnectionAvailable().Value()},
        {"was welcomed lately", !_welcomeCooldown.Available().Value()},
        {"busy (tutorial, sun, harvest or sync conflict)", !notBlockingGameState()},
        {"payday", isPaydayTime()},
        {"not away for long", !hasBeenAwayLongEnoughForWelcomeBack()},
        {"nothing to collect", !hasGoldToCollect()}};
    std::string against;
    for (const auto& [reason, holds] : reasons)
        if (holds) against += std::string(against.empty() ? "" : ", ") + reason;
    Debuggable::debug(*this, "Welcome back: " + (against.empty() ? "yes" : "no, " + against));
    // No collected reason means yes, so a condition added to the list above also blocks the
    // welcome.
    return against.empty();
}

bool SessionStartService::notBlockingGameState() const {
    // Compares the step's number, so this holds for unlock_blueberries and every later step. The
    // step is that of the current location, not of the player as a whole.
    return _game.CurrentLocation.PlayerGoalStep.Value() >= NumberOf(TutorialStep::unlock_blueberries) &&
           !_weather.SunEventOn.Value() && !_game.HarvestManager->HarvestEventOnGoing().Value() &&
           !ShowCloudSyncConflict.Value();
}

// The timer also runs during the time away.
bool SessionStartService::isPaydayTime() const {
    return _game.IsMainLocation() && _game.Player.PayDayTimer.Value() == 0;
}

bool SessionStartService::hasBeenAwayLongEnoughForWelcomeBack() const {
    // The limit is in seconds and belongs to the location. Being away for exactly that long isn't
    // enough.
    return _timeAway.lastSecsAwayFromGame > _game.CurrentLocationSettings.WelcomeBackCooldown;
}

bool SessionStartService::hasGoldToCollect() const {
    // One plot with profit is enough, and a farm without plots has nothing to collect.
    return std::ranges::any_of(_game.Plots,
                               [](const auto& plot) { return plot->accumulatedProfit.Value() > 0; });
}

// Adds the last session, or the part of it after the last harvest, to the minutes since that harvest.
void SessionStartService::TiwSessionStarted(std::int64_t previousStart) {
    auto& player = _game.Player;
    // The smaller value is the part that counts. For a session from 10:00 to 10:30 with a harvest
    // at 10:20, that is 10 minutes, not 30; with the harvest at 9:00 it is the whole 30. A leaving
    // time before the start counts as 0.
    player.MinutesSinceHarvest +=
        std::min(std::max<std::int64_t>(0, MinutesBetween(previousStart, player.LeftAt)),
                 std::abs(MinutesBetween(player.LastHarvestTime, player.LeftAt)));
    player.TapsInSession = 0;
    player.AdsInSession = 0;
    player.SessionEarnings = BigDouble::ZERO;
}

} // namespace Quorvel::Tillwick
