#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/config/EventConfig.h"

#include <string>

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class EventState;
class ILocalizationService;

// An island on the map: whether the player is there, and when it opens next.
class MapIsland : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventState& currentLocation, const EventConfigs& calendar, const ITimeService& time,
              const ILocalizationService& texts);
    static constexpr auto Injection = &MapIsland::Init;

    Kiln::Stream<bool> IsHere() const;
    Kiln::Stream<std::string> OpensIn() const; // no text when the calendar ends before

    std::string Location;

private:
    std::string OpensInNow() const;

    const EventState* _currentLocation = nullptr;
    const EventConfigs* _calendar = nullptr;
    const ITimeService* _time = nullptr;
    const ILocalizationService* _texts = nullptr;
};

} // namespace Quorvel::Tillwick
