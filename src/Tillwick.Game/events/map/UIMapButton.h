#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class EventCollectionRunner;

// Whether the button of the map calls: there is an event that the player hasn't seen, or one that still has
// to pay.
class UIMapButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventCollectionRunner& events) { _events = &events; }
    static constexpr auto Injection = &UIMapButton::Init;

    Kiln::Stream<bool> NewEventsAvailable() const;
    Kiln::Stream<bool> EventsClaimable() const;
    Kiln::Stream<bool> IsNotificationActive() const;

private:
    const EventCollectionRunner* _events = nullptr;
};

} // namespace Quorvel::Tillwick
