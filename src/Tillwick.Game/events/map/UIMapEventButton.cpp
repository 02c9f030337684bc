/*
 * Decides whether an event's pin is visible by comparing the event with the others at its
 * Location, and separately marks the event as seen while the pin's object is enabled. The
 * subscription for the latter starts in OnEnabled and ends in OnDisabled.
 */
#include "Tillwick.Game/events/map/UIMapEventButton.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIMapEventButton> listed;

void UIMapEventButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIMapEventButton>(info).Member("ShowEvent", &UIMapEventButton::ShowEvent);
}

void UIMapEventButton::OnEnabled() {
    // Reads the event's own ShowEvent, not the method below, so a pin that gives way to another
    // doesn't hold this up.
    _seeing = Kiln::CombineLatest(
                  _event->CurrentlyAvailable, _event->ShowEvent, _event->HasSeen,
                  [](bool isOpen, bool isShown, bool isSeen) { return isOpen && isShown && !isSeen; })
                  .Filter(RXExt::IsTrue)
                  .Subscribe([this](bool) { _event->MarkEventSeen(); });
}

Kiln::Stream<bool> UIMapEventButton::ShowEvent() const {
    std::vector<Kiln::Stream<bool>> claimable;
    std::vector<Kiln::Stream<bool>> open;
    for (const auto& event : _events->EventRunners) {
        if (event->Config->Location != _event->Config->Location) continue;
        claimable.push_back(event->CanClaim);
        open.push_back(event->CurrentlyAvailable);
    }
    return Kiln::CombineLatest(_event->ShowEvent, _event->CanClaim, _event->CurrentlyAvailable,
                               RXExt::CombineLatestAnyTrue(claimable), RXExt::CombineLatestAnyTrue(open),
                               [](bool isShown, bool canClaim, bool isOpen, bool anyClaimable, bool anyOpen) {
                                   // If one event is claimable and another open, only the
                                   // claimable one shows. If none is claimable, the open ones
                                   // show, and if none is open either, all that their own
                                   // ShowEvent allows.
                                   return isShown && (canClaim || (!anyClaimable && (isOpen || !anyOpen)));
                               });
}

} // namespace Quorvel::Tillwick
