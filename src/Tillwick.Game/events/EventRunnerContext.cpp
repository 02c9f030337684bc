/*
 * Prepares the state of an event runner as texts and flags for the user interface, and offers
 * operations that move the player between farms or open menus. Several flags add to the runner's
 * state what depends on the farm being shown or on whether the player has joined. Menus are opened
 * by setting MenuOpen to a menu that carries the event.
 */
#include "Tillwick.Game/events/EventRunnerContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/TimeInWords.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventRunnerContext> listed;

void EventRunnerContext::Describe(Kiln::ClassInfo& info) {
    using E = EventRunnerContext;
    Kiln::Class<E>(info)
        .Member("Title", &E::Title)
        .Member("ButtonIcon", &E::ButtonIcon)
        .Member("HarvestRequirement", &E::HarvestRequirement)
        .Member("TimeText", &E::TimeText)
        .Member("News", &E::News)
        .Member("IsNew", &E::IsNew)
        .Member("CanPlayEvent", &E::CanPlayEvent)
        .Member("CanCollectAllRewards", &E::CanCollectAllRewards)
        .Member("ShowsOnFarm", &E::ShowsOnFarm)
        .Member("ShowTimer", &E::ShowTimer)
        .Member("ShowBackButton", &E::ShowBackButton)
        .Operation("OnChangelocation", &E::OnChangelocation)
        .Operation("OnOpenEventStatusPopup", &E::OnOpenEventStatusPopup)
        .Operation("OnOpenEventHarvestLockedPopup", &E::OnOpenEventHarvestLockedPopup)
        .Operation("OnOpenClaimRewardsPopup", &E::OnOpenClaimRewardsPopup)
        .Operation("OnOpenEventFailedOfferPopup", &E::OnOpenEventFailedOfferPopup)
        .Operation("MarkEventParticipated", &E::MarkEventParticipated);
}

Kiln::Stream<std::string> EventRunnerContext::Title() const {
    return Kiln::Just(_texts->Text(_event->Config->NameKey()));
}

Kiln::Stream<Kiln::Picture> EventRunnerContext::ButtonIcon() const {
    return Kiln::Just(Kiln::Picture{_event->Config->Location});
}

Kiln::Stream<std::string> EventRunnerContext::HarvestRequirement() const {
    return Kiln::Just(
        _texts->Text("Events.PrestigeLockedPopup.Description", {_event->Config->HarvestRequirement}));
}

Kiln::Stream<std::string> EventRunnerContext::TimeText() const {
    return Kiln::CombineLatest(_event->ShowTease, _event->TimeTillEventText, _event->TimeLeftInEventText,
                               [](bool isComing, const std::string& till, const std::string& left) {
                                   return isComing ? till : left;
                               });
}

Kiln::Stream<std::string> EventRunnerContext::News() const {
    return _event->TimeLeftInEvent.Map([this](std::int64_t seconds) {
        return _texts->Text("Events.News", {TimeInWords(*_texts, seconds)});
    });
}

Kiln::Stream<bool> EventRunnerContext::IsNew() const {
    return RXExt::And(_event->CurrentlyAvailable, RXExt::Not(_event->HasParticipated));
}

// An open event that the player has not joined is new, so it does not count as playable here,
// although the runner's own CanPlayEvent can be true.
Kiln::Stream<bool> EventRunnerContext::CanPlayEvent() const {
    return RXExt::And(_event->CanPlayEvent, RXExt::Not(IsNew()));
}

// On an event's farm this is false even when all goals are completed, as it also requires the main
// farm.
Kiln::Stream<bool> EventRunnerContext::CanCollectAllRewards() const {
    return _event->CanCollectAllRewards.Map(
        [isHome = _arguments->IsMainLocation()](bool canCollect) { return canCollect && isHome; });
}

// Away from the event's farm, an event with waiting rewards is hidden while an older one has some
// too. Take A, B and C by start date, where A and B have rewards and C can still be played: A and
// C show, B does not. Once A's rewards are claimed, its ShowEvent turns false and B appears.
Kiln::Stream<bool> EventRunnerContext::ShowsOnFarm() const {
    if (IsHere()) return _event->ShowEvent;
    Kiln::Stream<bool> olderWait = Kiln::Just(false);
    for (const auto& older : _events->EventRunners) {
        // Only events before this one count as older. Pointers are compared, so the list has to
        // hold the same runner object; otherwise the loop would take in every event.
        if (older == _event) break;
        olderWait = RXExt::Or(olderWait, RXExt::And(older->ShowEvent, older->HasRewards));
    }
    return RXExt::And(_event->ShowEvent, RXExt::Not(RXExt::And(_event->HasRewards, olderWait)));
}

// Uses the CanCollectAllRewards of this class, so on the event's own farm the timer stays even
// when all goals are completed.
Kiln::Stream<bool> EventRunnerContext::ShowTimer() const {
    return RXExt::Not(RXExt::Or(CanCollectAllRewards(), _event->CanBuyRewards));
}

Kiln::Stream<bool> EventRunnerContext::ShowBackButton() const {
    return RXExt::And(ShowTimer(), RXExt::Not(IsNew()));
}

bool EventRunnerContext::IsHere() const { return _arguments->EventID == _event->Config->ID; }

void EventRunnerContext::OnChangelocation() {
    IsHere() ? OnOpenEventStatusPopup() : _event->SetCurrentEvent();
}

void EventRunnerContext::OnOpenEventStatusPopup() {
    // From another event's farm the screen is not opened directly: the player goes to the main
    // farm, and this event's ID goes along.
    if (IsHere() || _arguments->IsMainLocation())
        OpenScreen(MenuId::EventFarmStatusFullScreen);
    else
        _event->CollectRewardsFromDifferentEvent(_event->Config->ID);
}

void EventRunnerContext::OnOpenEventHarvestLockedPopup() {
    _uiState->MenuOpen.Set(
        std::make_shared<EventRunnerMenu>(MenuId::EventHarvestLockedPopup, MenuType::Popup, _event));
}

void EventRunnerContext::OnOpenClaimRewardsPopup() { OpenScreen(MenuId::ClaimEventRewardsFullScreen); }

void EventRunnerContext::OnOpenEventFailedOfferPopup() { OpenScreen(MenuId::EventFarmFailedOfferPopup); }

void EventRunnerContext::MarkEventParticipated() { _event->MarkEventParticipated(); }

// The menu shares the runner with this object, so both see the same live state.
void EventRunnerContext::OpenScreen(MenuId id) {
    _uiState->MenuOpen.Set(std::make_shared<ClaimMenu>(id, MenuType::FullScreen, _event));
}

} // namespace Quorvel::Tillwick
