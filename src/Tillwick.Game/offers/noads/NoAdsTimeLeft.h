#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class ILocalizationService;
class INoAdsEntitlement;
class PlayerData;

// Shows players how long they still have No Ads.
class NoAdsTimeLeft : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> IsActive() const;
    Kiln::Stream<std::string> Duration() const; // "13d 4h", or that it never ends

private:
    std::string DurationNow() const;

    Kiln::Need<const INoAdsEntitlement> _entitlement{*this};
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const ITimeService> _time{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
