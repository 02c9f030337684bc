#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

class GachaOddsReturnRoute;
class GachaService;

// The odds of the shoeboxes: how likely a piece is for a crop of each rarity.
class GachaOddsMenuManager : public Kiln::Component {
    using Text = Kiln::Property<std::string>;

public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GachaService& gacha, const GachaOddsReturnRoute& route);
    static constexpr auto Injection = &GachaOddsMenuManager::Init;

    const Text ShoeboxCommonChance;
    const Text ShoeboxUncommonChance;
    const Text ShoeboxRareChance;
    const Text ShoeboxLegendaryChance;
    const Text GoldenShoeboxCommonChance;
    const Text GoldenShoeboxUncommonChance;
    const Text GoldenShoeboxRareChance;
    const Text GoldenShoeboxLegendaryChance;

    void ReturnFromOdds();

private:
    const GachaOddsReturnRoute* _route = nullptr;
};

} // namespace Quorvel::Tillwick
