#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Kiln {
class Settings;
}

namespace Quorvel::Tillwick {

class ConsentRunner;
class GachaOddsReturnRoute;
class GachaService;

// The odds of the shoeboxes: how likely a piece is for a crop of each rarity.
class GachaOddsMenuManager : public Kiln::Component {
    using Text = Kiln::Property<std::string>;

public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GachaService& gacha, const GachaOddsReturnRoute& route, const ConsentRunner& consents,
              const Kiln::Settings& settings);
    static constexpr auto Injection = &GachaOddsMenuManager::Init;

    const Text ShoeboxCommonChance;
    const Text ShoeboxUncommonChance;
    const Text ShoeboxRareChance;
    const Text ShoeboxLegendaryChance;
    const Text GoldenShoeboxCommonChance;
    const Text GoldenShoeboxUncommonChance;
    const Text GoldenShoeboxRareChance;
    const Text GoldenShoeboxLegendaryChance;

    // Koreans can read more about the odds, if there is a page.
    const Kiln::Property<bool> ShowsMore{false};
    void OnMoreButtonClicked();

    void ReturnFromOdds();

private:
    const GachaOddsReturnRoute* _route = nullptr;
    std::string _oddsPage;
};

} // namespace Quorvel::Tillwick
