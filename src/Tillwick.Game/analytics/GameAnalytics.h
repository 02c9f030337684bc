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

// The attribution partner, which gets some events by itself.
class AppsFlyerRunner {
public:
    virtual ~AppsFlyerRunner() = default;
    virtual void TrackEvent(const std::string&, const GameAnalytics::Parameters& = {}) {}
};

} // namespace Quorvel::Tillwick
