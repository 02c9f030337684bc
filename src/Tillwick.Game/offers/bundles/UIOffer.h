#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class BundleOfferMenu;
class FarmTimers;
class GameSettings;
class OfferManager;
class PlayerData;

// The icon of the bundle on offer. It shows the main reward and the time left, and opens the popup.
class UIOffer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<Kiln::Picture> Visualisation() const;
    Kiln::Stream<std::string> OfferCountDownText() const;
    // Whether the bundle for the first sun is on offer, and whether the one for seven beds is.
    Kiln::Stream<bool> SunOfferOn() const;
    Kiln::Stream<bool> CloudOfferOn() const;
    void OnOpenOffer();

private:
    Kiln::Stream<bool> IsOn(const std::string& bundleId) const;

    Kiln::Need<const OfferManager> _offers{*this};
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const FarmTimers> _timers{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<BundleOfferMenu> _menu{*this};
};

} // namespace Quorvel::Tillwick
