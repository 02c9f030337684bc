#pragma once

#include <map>
#include <string>

namespace Quorvel::Tillwick {

// The one front for everything that the game reports about how it is played.
class GameAnalytics {
public:
    using Parameters = std::map<std::string, std::string>;

    virtual ~GameAnalytics() = default;
    // This build reports to nobody.
    virtual void TrackEvent(const std::string&, const Parameters& = {}) {}
};

} // namespace Quorvel::Tillwick
