#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class GameSettings;
class GemSubscriptionService;
class ILocalizationService;

// The row in which the player claims the gems of the day, or sees when the next ones come.
class DailyGemsMenuItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> CanBeClaimed() const;
    Kiln::Stream<std::string> TimeUntilNextClaim() const;
    Kiln::Stream<std::string> GemAmount() const;
    void Claim();

private:
    Kiln::Need<GemSubscriptionService> _subscription{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
