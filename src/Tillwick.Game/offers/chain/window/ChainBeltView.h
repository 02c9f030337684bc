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

// The cards of the chain on a winding belt, the next one in front. Once claimed, it disappears, and the belt
// pulls the others forward.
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
    // Places the cards and arrows at this share of the way to the next slot.
    void Place(float share) const;
    Kiln::Vector3 PlaceBetweenSlots(Kiln::SceneObject& object, float slot) const;

    Kiln::Need<const IChainWindowModel> _model{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const PopupVisibilityRegistry> _popups{*this};

    std::vector<ChainCardViewModel> _chain;
    int _displayedStep = 0;                       // the card in front
    int _currentStep = 0;                         // the card that the belt has to bring to the front
    std::deque<Kiln::Ref<Kiln::Animator>> _cards; // front card first
    std::optional<float> _elapsed;                // seconds since the belt started; empty while it rests

    ObjectTemplate _card;
    Kiln::Ref<Kiln::SceneObject> _cardParent;
    // The places of the cards, from the front on. New cards start at the last one.
    std::vector<Kiln::Ref<Kiln::SceneObject>> _slotPositions;
    std::vector<Kiln::Ref<Kiln::SceneObject>> _arrows; // between neighbouring slots, from the second slot on
    Kiln::Curve _advanceCurve;
    Kiln::Ref<ChainRewardVisualTable> _rewardVisuals;
    Kiln::Ref<SlerpManager> _gems; // makes gems fly to their counter
};

} // namespace Quorvel::Tillwick
