#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class OfferSales;
class TimeSkipService;
struct Reward;

// Thanks players for a reward from an offer: a banner names it. A reward with a place on the HUD also flies
// there from the middle of the screen. If hours of growing must wait, another banner has already said so.
class OfferThanks : public Kiln::Component {
public:
    void OnStart() override;

private:
    void ThankFor(const Reward& reward);
    bool MustWait(const Reward& reward) const;

    Kiln::Need<const OfferSales> _sales{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const TimeSkipService> _timeSkip{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
