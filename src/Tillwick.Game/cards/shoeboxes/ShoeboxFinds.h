#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/ui/SlerpManager.h"

#include <string>

namespace Quorvel::Tillwick {

class Banners;
class FarmPlots;
class GachaBoxManager;
class ILocalizationService;
struct BoxGained;

// Tells of the shoeboxes that the player gains. One that a swipe has found hops out of its plot and flies
// away.
class ShoeboxFinds : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GachaBoxManager& boxes, const FarmPlots& plots, const GameInstantiator& instantiator,
              const ILocalizationService& texts);
    static constexpr auto Injection = &ShoeboxFinds::Init;
    void OnStart() override;

private:
    void ShowBanner(const char* textKey);
    void FlyFrom(const std::string& crop);

    const GachaBoxManager* _boxes = nullptr;
    const FarmPlots* _plots = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    const ILocalizationService* _texts = nullptr;
    Kiln::Ref<Banners> _banners;
    Kiln::Ref<SlerpManager> _shoeBoxSlerp;
    ObjectTemplate _foundBox;
};

} // namespace Quorvel::Tillwick
