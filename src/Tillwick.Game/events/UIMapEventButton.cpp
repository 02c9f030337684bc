/*
 * Controls an event's button on the map: whether it shows, what it opens, and when its event
 * counts as seen. Events can share a location, so visibility depends on the state of all runners
 * there, not only on the button's own. While enabled, the button marks its event as seen once that
 * event is both open and shown.
 */
#include "Tillwick.Game/events/UIMapEventButton.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/boot/MainArguments.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIMapEventButton> listed;

void UIMapEventButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIMapEventButton>(info)
        .Member("ShowEvent", &UIMapEventButton::ShowEvent)
        .Operation("OpenRewards", &UIMapEventButton::OpenRewards);
}

void UIMapEventButton::Init(const EventCollectionRunner& events, const std::shared_ptr<EventRunner>& event,
                            const MainArguments& arguments, UIState& uiState) {
    _events = &events;
    _event = event;
    _arguments = &arguments;
    _uiState = &uiState;
}

void UIMapEventButton::OnEnabled() {
    // HasSeen is part of the condition, so an event that was seen before is not marked again.
    _seeing = Kiln::CombineLatest(
                  _event->CurrentlyAvailable, _event->ShowEvent, _event->HasSeen,
                  [](bool isOpen, bool isShown, bool isSeen) { return isOpen && isShown && !isSeen; })
                  .Filter([](bool isNews) { return isNews; })
                  .Subscribe([this](bool) { _event->MarkEventSeen(); });
}

// Picks which events of one location show their button. An event with rewards to claim comes
// first; without any such event, the open ones show; if none is open either, every event whose own
// ShowEvent is true does.
Kiln::Stream<bool> UIMapEventButton::ShowEvent() const {
    std::vector<Kiln::Stream<bool>> claimable;
    std::vector<Kiln::Stream<bool>> open;
    for (const auto& event : _events->EventRunners) {
        // The button's own event passes this test too, so anyClaimable and anyOpen below include
        // its own state.
        if (event->Config->Location != _event->Config->Location) continue;
        claimable.push_back(event->CanClaim);
        open.push_back(event->CurrentlyAvailable);
    }
    return Kiln::CombineLatest(_event->ShowEvent, _event->CanClaim, _event->CurrentlyAvailable,
                               RXExt::CombineLatestAnyTrue(claimable), RXExt::CombineLatestAnyTrue(open),
                               [](bool isShown, bool canClaim, bool isOpen, bool anyClaimable, bool anyOpen) {
                                   // Say A is open with nothing to claim and B is closed with
                                   // rewards: B shows, and A is hidden because anyClaimable is
                                   // true. Once B is claimed, A shows because it is open, and B
                                   // hides because anyOpen is true.
                                   return isShown && (canClaim || (!anyClaimable && (isOpen || !anyOpen)));
                               });
}

void UIMapEventButton::OpenRewards() {
    // On the main farm, the claim menu opens for this event. On an event's farm, the runner
    // collects the rewards instead, and no menu is set here.
    if (_arguments->IsMainLocation())
        _uiState->MenuOpen.Set(
            std::make_shared<ClaimMenu>(MenuId::EventFarmStatusFullScreen, MenuType::FullScreen, _event));
    else
        _event->CollectRewardsFromDifferentEvent(_event->Config->ID);
}

} // namespace Quorvel::Tillwick
