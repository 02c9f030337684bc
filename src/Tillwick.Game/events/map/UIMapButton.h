#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class EventCollectionRunner;

// Whether the map's button draws attention to an unseen event, or to unclaimed rewards.
class UIMapButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> NewEventsAvailable() const;
    Kiln::Stream<bool> EventsClaimable() const;
    Kiln::Stream<bool> IsNotificationActive() const;

private:
    Kiln::Need<const EventCollectionRunner> _events{*this};
};

} // namespace Quorvel::Tillwick
