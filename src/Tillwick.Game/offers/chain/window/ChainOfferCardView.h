#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/offers/chain/window/ChainCardViewModel.h"
#include "Tillwick.Game/ui/parts/ConfirmedButton.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

namespace Quorvel::Tillwick {

class IChainWindowModel;
struct ChainRewardVisual;

// A card of the belt. What is in it and what it costs is in sight from the beginning, but its button works
// only when it has come to the front.
class ChainOfferCardView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // For a reward that looks different on cards.
    void SetReward(const ChainRewardVisual& visual);
    void Bind(const ChainCardViewModel& card);
    // From now on the button works.
    void PlayUnlock();
    void Tap();
    void OnActionTapped();
    // Why it can't be had now, if that can be told.
    void Explain();

private:
    Kiln::Need<IChainWindowModel> _model{*this};
    ChainCardViewModel _card;
    bool _isUnlocked = false;

    Kiln::Ref<Kiln::Image> _rewardIcon;
    Kiln::Ref<Kiln::SceneObject> _shadow;
    Kiln::Ref<PriceButton> _button;
    Kiln::Ref<ConfirmedButton> _confirmed; // on the button, for gems
    Kiln::Ref<Kiln::Button> _shoeboxInfo;  // leads to their odds
};

} // namespace Quorvel::Tillwick
