#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/offers/chain/IChainWindowModel.h"

namespace Quorvel {
class GameInstantiator;
}

namespace Quorvel::Tillwick {

class GameService;
class OfferSales;

// A chain that is only for looking at: two cards of each kind. They cost nothing, and bring nothing but
// thanks.
class ChainOfferPreviewModel : public IChainWindowModel, public IChainClaim {
public:
    explicit ChainOfferPreviewModel(const OfferSales& sales);
    // Opens the popup with such a chain. Answers false when no campaign has brought the popup.
    static bool Present(const GameInstantiator& instantiator, const GameService& game);

    // No more once all is claimed.
    std::shared_ptr<ChainOfferProgress> CurrentInstance() const override;
    Kiln::Stream<std::string> TimeLeft() const override;
    Kiln::Stream<bool> Changed() const override { return _changed; }
    ChainCardState GetCardState(const ChainOfferProgress& chain, int step) const override;
    ChainCardBlocker GetCardBlocker(const ChainOfferProgress&, int) const override {
        return ChainCardBlocker::None;
    }
    ChainClaimResult Claim(int step) override;

private:
    const OfferSales& _sales;
    const std::shared_ptr<ChainOfferProgress> _chain;
    const Kiln::Subject<bool> _changed;
};

} // namespace Quorvel::Tillwick
