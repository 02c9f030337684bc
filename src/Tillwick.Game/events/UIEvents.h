#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class EventCollectionRunner;
class EventRunner;
class EventState;
class MainArguments;

// Tells views whether the player is at home or visits an event's farm, and whether there are events.
class UIEvents : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventRunner* event) { _event = event; }
    static constexpr auto Injection = &UIEvents::Init;

    Kiln::Stream<bool> IsMainLocation() const;
    // That of the event that the view is about, or else the farm that is shown.
    Kiln::Stream<std::string> CurrentLocation() const;
    // Nothing while the calendar has none.
    Kiln::Stream<bool> NoEventsRunning() const;

private:
    const EventRunner* _event = nullptr;
    Kiln::Need<const EventCollectionRunner> _calendar{*this};
    Kiln::Need<const EventState> _farm{*this};
    Kiln::Need<const MainArguments> _arguments{*this};
};

} // namespace Quorvel::Tillwick
