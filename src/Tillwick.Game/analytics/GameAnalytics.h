#pragma once

#include <map>
#include <string>

namespace Quorvel::Tillwick {

class EventState;

// The one front for everything that the game reports about how it is played.
class GameAnalytics {
public:
    using Parameters = std::map<std::string, std::string>;

    virtual ~GameAnalytics() = default;
    // This build reports to nobody.
    virtual void TrackEvent(const std::string&, const Parameters& = {}) {}
    // About the farm of an event.
    virtual void TrackSideEvent(const std::string&, const EventState&, const Parameters&) {}
};

} // namespace Quorvel::Tillwick
