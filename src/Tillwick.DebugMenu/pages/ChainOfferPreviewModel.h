#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/offers/chain/window/IChainWindowModel.h"

namespace Quorvel {
class GameInstantiator;
}

namespace Quorvel::Tillwick {

class GameService;
class OfferSales;
class UIState;

// A chain offer to look at, with two cards of each kind. The cards cost nothing and give nothing: a tap shows
// at most the thanks for the reward.
class ChainOfferPreviewModel : public IChainWindowModel {
public:
    ChainOfferPreviewModel(const OfferSales& sales, UIState& menus);
    // Opens the popup with such a chain. Returns false if no campaign has loaded the popup.
    static bool Present(const GameInstantiator& instantiator, const GameService& game);

    Kiln::Stream<std::vector<ChainCardViewModel>> Cards() const override { return _cards; }
    Kiln::Stream<std::int64_t> SecondsLeft() const override;
    Kiln::ReadOnlyProperty<bool> Ended() const override { return _ended; }
    Kiln::Stream<int> Advanced() const override { return _advanced; }
    // Claims the card, and closes the popup after the last one.
    void OnCardTapped(int step) override;
    void CloseByPlayer() override;
    void Open() override {}

private:
    const OfferSales& _sales;
    UIState& _menus;
    Kiln::Property<std::vector<ChainCardViewModel>> _cards;
    Kiln::Property<bool> _ended{false};
    const Kiln::Subject<int> _advanced;
    Kiln::Subscription _closing;
};

} // namespace Quorvel::Tillwick
