#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class EventCollectionRunner;
class EventRunner;
class EventState;
class MainArguments;

// Tells views whether the main farm or an event's farm is shown, and whether there are events.
class UIEvents : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventRunner* event) { _event = event; }
    static constexpr auto Injection = &UIEvents::Init;

    Kiln::Stream<bool> IsMainLocation() const;
    // The location of the view's event, or else the id of the shown farm.
    Kiln::Stream<std::string> CurrentLocation() const;
    // Sends nothing if there are no current events.
    Kiln::Stream<bool> NoEventsRunning() const;

private:
    const EventRunner* _event = nullptr;
    Kiln::Need<const EventCollectionRunner> _calendar{*this};
    Kiln::Need<const EventState> _farm{*this};
    Kiln::Need<const MainArguments> _arguments{*this};
};

} // namespace Quorvel::Tillwick
