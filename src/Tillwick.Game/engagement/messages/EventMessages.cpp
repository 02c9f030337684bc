/*
 * Goes through the events phase by phase, from teased to ended but uncollected, and turns their
 * start and end dates into delays from now. If the feature for event farms is off, nothing is
 * added, not even for rain. Moments that have passed give negative delays, which the MessageList
 * drops, so they aren't checked here.
 */
#include "Tillwick.Game/engagement/messages/EventMessages.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

using Kiln::TimeSpan;

void EventMessages::AddTo(MessageList& messages) const {
    if (!_player.Features->EventFarms.Value()) return;
    const auto now = _time.NowUTC();
    const auto name = [this](const auto& event) { return _texts.Text(event->Config->NameKey()); };

    for (const auto& event : _events.GetTeasingEvents())
        messages.Add("Localnotifs.eventAvailableNow", event->Config->StartDate - now, {name(event)});
    for (const auto& event : _events.GetParticipatedEvents()) {
        // For an event that ends in 10 hours, the warning comes after 9 and the message about
        // rewards after 10.
        const auto left = event->Config->EndDate() - now;
        if (event->CanPlayEvent.Value())
            messages.Add("Localnotifs.eventClosing", left - TimeSpan::FromHours(1), {name(event)});
        if (event->HasCompletedSomeGoals.Value())
            messages.Add("Localnotifs.eventRewardsAvailable", left, {name(event)});
    }
    for (const auto& event : _events.GetActiveEvents()) {
        // An event of 72 hours has its reminder 36 hours after the start. If 40 have passed, the
        // delay is -4 hours and the message is dropped.
        const auto half = TimeSpan::FromHours(event->Config->LengthInHours / 2);
        messages.Add("Localnotifs.eventReminder", event->Config->StartDate + half - now);
    }
    for (const auto& event : _events.GetUncollectedEvents())
        messages.Add("Localnotifs.eventRewardsAvailableLateReminder",
                     event->Config->EndDate() + TimeSpan::FromDays(1) - now);
    AddRain(messages);
}

void EventMessages::AddRain(MessageList& messages) const {
    const auto now = _time.NowUTC();
    for (const auto& [id, farm] : _player.EventStates) {
        const auto event = _events.GetEventRunnerWithID(id);
        // Each farm has its own time of saving, from which its timer is counted down to now. The
        // event found for it may be null, and rain that ends after the event gives no message.
        const auto left = Countdown::Left(farm->RainTimer, farm->LastSaved.Value(), now);
        if (event && event->CanPlayEvent.Value() && now + left < farm->Config->EndDate())
            messages.Add("Localnotifs.eventweather", left, {_texts.Text(farm->Config->NameKey())});
    }
}

} // namespace Quorvel::Tillwick
