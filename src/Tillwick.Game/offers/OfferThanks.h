#pragma once

#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class OfferSales;

// Thanks players for what they have got out of an offer: a banner names it, and it flies from the middle of
// the screen to where it belongs, if that is in sight.
class OfferThanks : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    void ThankFor(const Reward& reward);
    Kiln::Ref<SlerpManager> FlightOf(const Reward& reward) const;

    Kiln::Need<const OfferSales> _sales{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<SlerpManager> _coins;
    Kiln::Ref<SlerpManager> _seeds;
    Kiln::Ref<SlerpManager> _gems;
    Kiln::Ref<SlerpManager> _shoeboxes;
    Kiln::Ref<SlerpManager> _time;
};

} // namespace Quorvel::Tillwick
