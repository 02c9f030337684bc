#pragma once

#include "Tillwick.Game/events/EventRunner.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class EventCollectionRunner;

// A place on the map where events are held. Views show its first event that isn't over, or else the last one.
// Hidden if it has no events.
class LocationSpecificEventContext : public UIReferenceModel<EventRunner> {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    EventRunner* TypedModel() override { return _event.get(); }
    void OnChangelocation() { _event->SetCurrentEvent(); }

    std::string Location;

private:
    std::shared_ptr<EventRunner> ChooseEvent() const;

    Kiln::Need<const EventCollectionRunner> _events{*this};
    Kiln::Need<const ITimeService> _time{*this};
    std::shared_ptr<EventRunner> _event;
};

} // namespace Quorvel::Tillwick
