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
    void Init(const OfferSales& sales, const GameService& game, const ILocalizationService& texts);
    static constexpr auto Injection = &OfferThanks::Init;
    void OnStart() override;

private:
    void ThankFor(const Reward& reward);
    Kiln::Ref<SlerpManager> FlightOf(const Reward& reward) const;

    const OfferSales* _sales = nullptr;
    const GameService* _game = nullptr;
    const ILocalizationService* _texts = nullptr;
    Kiln::Ref<SlerpManager> _coins;
    Kiln::Ref<SlerpManager> _seeds;
    Kiln::Ref<SlerpManager> _gems;
    Kiln::Ref<SlerpManager> _shoeboxes;
    Kiln::Ref<SlerpManager> _time;
};

} // namespace Quorvel::Tillwick
