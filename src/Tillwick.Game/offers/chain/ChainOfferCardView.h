#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/shop/store/PurchaseView.h"
#include "Tillwick.Game/ui/parts/ConfirmedButton.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

#include <memory>

namespace Quorvel::Tillwick {

class ChainOfferProgress;
class GameService;
class IChainClaim;
class IChainWindowModel;
class ILocalizationService;
struct ChainCard;

// Which card of which chain.
struct ChainCardPlace {
    std::shared_ptr<const ChainOfferProgress> Chain;
    int Step = 0;

    const ChainCard& Card() const;
};

// A card of the belt. What is in it and what it costs is in sight from the beginning, but its button works
// only when it has come to the front.
class ChainOfferCardView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Construct(const ChainCardPlace& place) { _place = place; }
    static constexpr auto Injection = &ChainOfferCardView::Construct;
    void OnCreated() override;

    // From now on the button works.
    void Unlock();
    void Tap();
    void Claim();
    // Why an ad can't be watched now.
    void Explain();

private:
    void Refresh();

    ChainCardPlace _place;
    Kiln::Need<const IChainWindowModel> _model{*this};
    Kiln::Need<IChainClaim> _claim{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    bool _isUnlocked = false;

    Kiln::Ref<PriceButton> _price;
    Kiln::Ref<PurchaseView> _product;      // on the price
    Kiln::Ref<ConfirmedButton> _confirmed; // the same
    Kiln::Ref<Kiln::SceneObject> _odds;    // leads to those of shoeboxes
};

} // namespace Quorvel::Tillwick
