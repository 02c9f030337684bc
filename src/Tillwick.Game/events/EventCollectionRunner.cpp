#include "Tillwick.Game/events/EventCollectionRunner.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/shop/store/IapItemConverter.h"
#include "Tillwick.Game/shop/store/PurchaseNote.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

// Events are followed from this long before they are announced, because a phone may keep the game in memory
// for weeks. With a network, the campaigns of a new month reload the farm in a quiet moment.
constexpr int daysBeforeTease = 31;

// Whether the event is on, or may be announced while the farm is shown.
bool IsWithinWindow(const EventConfig& event, Kiln::DateTime now) {
    return event.TeaseDate() - Kiln::TimeSpan::FromDays(daysBeforeTease) < now && now < event.EndDate();
}

EventCollectionRunner::Runners Where(const EventCollectionRunner::Runners& runners,
                                     bool (*test)(const EventRunner& runner)) {
    EventCollectionRunner::Runners found;
    std::ranges::copy_if(runners, std::back_inserter(found),
                         [test](const auto& each) { return test(*each); });
    return found;
}

} // namespace

EventCollectionRunner::EventCollectionRunner(const EventConfigs& configs, const ITimeService& timeService,
                                             PlayerData& player, const MainArguments& arguments,
                                             EventRunner::Factory& runners, const GameSettings& settings,
                                             PopupHost& popups)
    : Configs(configs), _timeService(timeService), _player(player), _arguments(arguments), _runners(runners),
      _settings(settings), _popups(popups) {
    ClearInvalidEventStates();
    CreateRunners();
}

EventCollectionRunner::Runner EventCollectionRunner::GetEventRunnerWithID(const std::string& id) const {
    const auto event = FindEvent(Configs, id);
    return event ? _runners.Create(event) : nullptr;
}

EventCollectionRunner::Runners EventCollectionRunner::GetTeasingEvents() const {
    return Where(EventRunners, [](const EventRunner& event) { return event.ShowTease.Value(); });
}

EventCollectionRunner::Runners EventCollectionRunner::GetActiveEvents() const {
    return Where(EventRunners, [](const EventRunner& event) {
        return event.CurrentlyAvailable.Value() && !event.HasParticipated.Value();
    });
}

EventCollectionRunner::Runners EventCollectionRunner::GetParticipatedEvents() const {
    return Where(EventRunners, [](const EventRunner& event) {
        return event.CurrentlyAvailable.Value() && event.HasParticipated.Value() &&
               !event.RewardsClaimed.Value();
    });
}

EventCollectionRunner::Runners EventCollectionRunner::GetUncollectedEvents() const {
    return Where(EventRunners, [](const EventRunner& event) {
        return event.HasCompletedSomeGoals.Value() && !event.RewardsClaimed.Value();
    });
}

void EventCollectionRunner::ArmAutoClaim(const Runner& event, double quietSeconds) {
    _subscriptions.Add(_popups.Ask({.Name = "EventRewardClaim",
                                    .Urgency = PopupUrgency::Greeting,
                                    .QuietSeconds = quietSeconds,
                                    .Menu = std::make_shared<ClaimMenu>(MenuId::EventFarmStatusFullScreen,
                                                                        MenuType::FullScreen, event)}));
}

// Whether the player has started to buy the event's goals: the payment may still come.
bool EventCollectionRunner::IsBeingBought(const std::string& id) const {
    return std::ranges::any_of(_player.PurchaseNotes, [&](const auto& note) {
        const auto item = IapItemConverter::Deserialize(note->Contents);
        return item && item->Reward.Type == RewardType::completeEventGoals && item->Reward.PlotName == id;
    });
}

// Removes the farms of past events that owe the player nothing. The last visited farm also stays until its
// rewards are claimed, because the date may be wrong for a moment.
void EventCollectionRunner::ClearInvalidEventStates() {
    const auto now = _timeService.NowUTC();
    std::int64_t lastVisit = 1;
    for (const auto& [id, farm] : _player.EventStates)
        if (farm != _player.MainFarm) lastVisit = std::max(lastVisit, farm->LastSaved.Value());
    for (const auto& [id, farm] : std::vector(_player.EventStates.Items())) {
        const bool mayGoOn = farm->LastSaved.Value() == lastVisit && !farm->RewardsClaimed.Value();
        const bool isInUse = farm == _player.MainFarm || id == _arguments.EventID || mayGoOn;
        const bool isOwed = farm->HasRewardsWaiting() || farm->WaitingHours.Value() > 0 || IsBeingBought(id);
        if (isInUse || isOwed || now < farm->Config->EndDate()) continue;
        _player.EventStates.Remove(id);
        Debuggable::debug(*this, "Deleted invalid event state, with id: " + id);
    }
}

// Leaves out events whose farms can't be read: a visit would end the game, or wouldn't be saved.
void EventCollectionRunner::CreateRunners() {
    const auto now = _timeService.NowUTC();
    for (const auto& event : Configs)
        if (IsWithinWindow(*event, now) && !_player.UnreadEventStates.Has(event->ID))
            Kiln::RunSafely("the event " + event->ID + ", which is left out", [&] {
                const auto tolerance = TSVParser::parser().TolerateFaults();
                PlayerGoalParser::ExpectLocationGoals(event->Type);
                EventRunners.push_back(_runners.Create(event));
            });
    for (const auto& [id, farm] : std::vector(_player.EventStates.Items())) {
        if (IsWithinWindow(*farm->Config, now) || !farm->HasRewardsWaiting()) continue;
        const auto& event = EventRunners.emplace_back(_runners.Create(farm->Config));
        // The status screen of an event that has left the calendar opens by itself.
        if (!GetEventRunnerWithID(id)) ArmAutoClaim(event, _settings.AutoClaimOldEventRewardsDelaySeconds);
    }
    std::ranges::stable_sort(EventRunners, {}, [](const auto& event) { return event->Config->StartDate; });
}

} // namespace Quorvel::Tillwick
