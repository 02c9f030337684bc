#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class GachaBoxManager;
class GachaService;
class GameService;
class ShoeboxAnalytics;

// Sells shoeboxes for coins, each at a higher price than the last, and opens them at once. None are for sale
// while the player has boxes to open.
class ShoeboxCashItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> IsVisible() const;
    Kiln::Stream<bool> Interactable() const;
    Kiln::Stream<std::string> UpgradePrice() const;

    void Buy();
    // Reports a tap to analytics, even if the player has too few coins.
    void TrackTap();

private:
    Kiln::Need<GameService> _game{*this};
    Kiln::Need<GachaService> _gacha{*this};
    Kiln::Need<const GachaBoxManager> _boxes{*this};
    Kiln::Need<const ShoeboxAnalytics> _analytics{*this};
};

} // namespace Quorvel::Tillwick
