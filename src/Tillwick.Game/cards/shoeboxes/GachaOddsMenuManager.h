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

// The menu with the odds of the shoeboxes: how likely a piece is for each rarity of crops.
class GachaOddsMenuManager : public Kiln::Component {
    using Text = Kiln::Property<std::string>;

public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Text ShoeboxCommonChance;
    Text ShoeboxUncommonChance;
    Text ShoeboxRareChance;
    Text ShoeboxLegendaryChance;
    Text GoldenShoeboxCommonChance;
    Text GoldenShoeboxUncommonChance;
    Text GoldenShoeboxRareChance;
    Text GoldenShoeboxLegendaryChance;

    // Whether there is a button for more about the odds: only in Korea, and only if the setting KoreanOddsURL
    // names a web page.
    Kiln::Property<bool> ShowsMore{false};
    void OnMoreButtonClicked();

    void ReturnFromOdds();

private:
    Kiln::Need<const GachaService> _gacha{*this};
    Kiln::Need<const GachaOddsReturnRoute> _route{*this};
    Kiln::Need<const ConsentRunner> _consents{*this};
    Kiln::Need<const Kiln::Settings> _settings{*this};
    std::string _oddsPage;
};

} // namespace Quorvel::Tillwick
