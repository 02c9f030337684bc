#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class EventCollectionRunner;
class EventRunner;

// The pin of an event on the map. Of several at one place, only those with unclaimed rewards are shown, or
// else the open ones. An open event counts as seen as soon as the map is open, even if its pin is hidden.
class UIMapEventButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnDisabled() override { _seeing.End(); }

    Kiln::Stream<bool> ShowEvent() const;

private:
    Kiln::Need<const EventCollectionRunner> _events{*this};
    Kiln::Need<EventRunner> _event{*this};
    Kiln::Subscription _seeing;
};

} // namespace Quorvel::Tillwick
