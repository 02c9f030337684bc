#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/ui/SlerpManager.h"

#include <string>

namespace Quorvel::Tillwick {

class Banners;
class FarmPlots;
class GachaBoxManager;
class ILocalizationService;

// Shows a banner when the player finds shoeboxes, or buys them with gems. A box found by a swipe also hops
// out of its plot and flies away.
class ShoeboxFinds : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    void ShowBanner(const char* textKey);
    void FlyFrom(const std::string& crop);

    Kiln::Need<const GachaBoxManager> _boxes{*this};
    Kiln::Need<const FarmPlots> _plots{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Banners> _banners;
    Kiln::Ref<SlerpManager> _shoeBoxSlerp;
    ObjectTemplate _foundBox;
};

} // namespace Quorvel::Tillwick
