#pragma once

#include "Kiln/motion/Animator.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/offers/chain/window/ChainRewardVisualTable.h"
#include "Tillwick.Game/offers/chain/window/IChainWindowModel.h"

#include <deque>
#include <optional>

namespace Quorvel::Tillwick {

class PopupVisibilityRegistry;

// The cards of the chain on a winding belt, the next one in front. When the player has got it, it is gone,
// and the belt pulls the others forward.
class ChainBeltView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnFrame() override;

private:
    void Rebind(const std::vector<ChainCardViewModel>& cards);
    int CurrentStepOf(const std::vector<ChainCardViewModel>& cards) const;
    void AddCard(int step);
    void PlayAdvance();
    void FinishAnimation();
    // Puts everything where it is after this share of the way to the next slot.
    void Place(float share) const;
    Kiln::Vector3 Put(Kiln::SceneObject& object, float slot) const;

    Kiln::Need<const IChainWindowModel> _model{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const PopupVisibilityRegistry> _popups{*this};

    std::vector<ChainCardViewModel> _chain;
    int _displayedStep = 0;                       // of the card in front
    int _currentStep = 0;                         // where the belt has to go
    std::deque<Kiln::Ref<Kiln::Animator>> _cards; // from the front on
    std::optional<float> _elapsed;                // since the belt began to move; nothing while it stands

    ObjectTemplate _card;
    Kiln::Ref<Kiln::SceneObject> _place; // where cards are made
    // Where they stand, from the front on. New ones wait in the last of these.
    std::vector<Kiln::Ref<Kiln::SceneObject>> _slotPositions;
    std::vector<Kiln::Ref<Kiln::SceneObject>> _arrows; // between them, from the second one on
    Kiln::Curve _advanceCurve;
    Kiln::Ref<ChainRewardVisualTable> _rewardVisuals;
    Kiln::Ref<SlerpManager> _gems; // lets them fly to their counter
};

} // namespace Quorvel::Tillwick
