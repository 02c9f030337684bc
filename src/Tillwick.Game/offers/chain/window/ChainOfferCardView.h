#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/offers/chain/window/ChainCardViewModel.h"
#include "Tillwick.Game/ui/parts/ConfirmedButton.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

namespace Quorvel::Tillwick {

class IChainWindowModel;
struct ChainRewardVisual;

// A card on the belt. Its contents and price are visible from the beginning, but its button works only at the
// front.
class ChainOfferCardView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Gives the reward a look that differs from the usual one.
    void SetReward(const ChainRewardVisual& visual);
    void Bind(const ChainCardViewModel& card);
    // Enables the button.
    void PlayUnlock();
    void Tap();
    void OnActionTapped();
    // If a connection or an ad is missing, tells the player so.
    void Explain();

private:
    Kiln::Need<IChainWindowModel> _model{*this};
    ChainCardViewModel _card;
    bool _isUnlocked = false;

    Kiln::Ref<Kiln::Image> _rewardIcon;
    Kiln::Ref<Kiln::SceneObject> _shadow;
    Kiln::Ref<PriceButton> _button;
    Kiln::Ref<ConfirmedButton> _confirmed; // asks before gems are spent
    Kiln::Ref<Kiln::Button> _shoeboxInfo;  // opens the odds of shoeboxes
};

} // namespace Quorvel::Tillwick
