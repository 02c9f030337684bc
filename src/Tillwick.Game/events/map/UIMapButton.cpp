/*
 * Merges the states of all event runners into a few yes-or-no streams for the map's button. New
 * events take precedence over unclaimed rewards, so the two reasons for a notification are never
 * meant to show together. Each call builds its streams anew from the runners that exist at that
 * time.
 */
#include "Tillwick.Game/events/map/UIMapButton.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIMapButton> listed;

void UIMapButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIMapButton>(info)
        .Member("NewEventsAvailable", &UIMapButton::NewEventsAvailable)
        .Member("EventsClaimable", &UIMapButton::EventsClaimable)
        .Member("IsNotificationActive", &UIMapButton::IsNotificationActive);
}

Kiln::Stream<bool> UIMapButton::NewEventsAvailable() const {
    std::vector<Kiln::Stream<bool>> areNew;
    // Taking part or having seen the event is each enough to make it no longer new.
    for (const auto& event : _events->EventRunners)
        areNew.push_back(Kiln::CombineLatest(
            event->CurrentlyAvailable, event->HasParticipated, event->HasSeen,
            [](bool isOpen, bool participated, bool seen) { return isOpen && !participated && !seen; }));
    return RXExt::CombineLatestAnyTrue(areNew);
}

Kiln::Stream<bool> UIMapButton::EventsClaimable() const {
    std::vector<Kiln::Stream<bool>> claimable;
    for (const auto& event : _events->EventRunners)
        claimable.push_back(event->CanClaim);
    // With one new event and another one claimable, NewEventsAvailable is true and this is false.
    // Once the new one is seen, this turns true.
    return RXExt::And(RXExt::CombineLatestAnyTrue(claimable), RXExt::Not(NewEventsAvailable()));
}

Kiln::Stream<bool> UIMapButton::IsNotificationActive() const {
    return RXExt::Or(NewEventsAvailable(), EventsClaimable());
}

} // namespace Quorvel::Tillwick
