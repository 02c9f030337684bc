#pragma once

#include "Kiln/motion/Animator.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/ui/SlerpManager.h"

#include <deque>
#include <memory>
#include <optional>
#include <vector>

namespace Quorvel::Tillwick {

class ChainOfferProgress;
class IChainWindowModel;
class PopupVisibilityRegistry;
class UIState;

// The cards of the chain on a winding belt, the next one in front. When the player has got it, it is gone,
// and the belt pulls the others forward. With nothing more to get, the popup closes.
class ChainBeltView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnFrame() override;

private:
    void AddCard(int step);
    void SendFirstAway();
    void Arrive();
    // Puts everything where it is after this share of the way to the next slot.
    void Place(float share) const;
    Kiln::Vector3 Put(Kiln::SceneObject& object, float slot) const;

    Kiln::Need<const IChainWindowModel> _model{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const PopupVisibilityRegistry> _popups{*this};
    Kiln::Need<UIState> _uiState{*this};

    std::shared_ptr<const ChainOfferProgress> _chain;
    int _step = 0;                                // of the card in front
    std::deque<Kiln::Ref<Kiln::Animator>> _cards; // from there on
    std::optional<float> _seconds;                // since the belt began to move; nothing while it stands

    ObjectTemplate _card;
    Kiln::Ref<Kiln::SceneObject> _place; // where cards are made
    // Where they stand, from the front on. New ones wait in the last of these.
    std::vector<Kiln::Ref<Kiln::SceneObject>> _slots;
    std::vector<Kiln::Ref<Kiln::SceneObject>> _arrows; // between them, from the second one on
    Kiln::Curve _movement;
    Kiln::Ref<SlerpManager> _gems; // lets them fly to their counter
};

} // namespace Quorvel::Tillwick
