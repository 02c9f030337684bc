#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class OfferSales;
struct Reward;

// Thanks players for a reward from an offer: a banner names it. A reward with a place on the HUD also flies
// there from the middle of the screen.
class OfferThanks : public Kiln::Component {
public:
    void OnStart() override;

private:
    void ThankFor(const Reward& reward);

    Kiln::Need<const OfferSales> _sales{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
