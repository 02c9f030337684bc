/*
 * Compares the card in front with the chain's progress on each frame and moves the belt one slot
 * when the chain is ahead. The first card leaves, a new one joins at the back, and the rest slide
 * forward until Arrive lets the next step be noticed. Place and Put turn the share of the way into
 * positions along the slots, of which there must be at least two.
 */
#include "Tillwick.Game/offers/chain/ChainBeltView.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/chain/ChainOfferCardView.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/offers/chain/IChainWindowModel.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Quorvel::Tillwick {

static const Kiln::Listed<ChainBeltView> listed;

void ChainBeltView::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChainBeltView>(info)
        .Field("Card", &ChainBeltView::_card)
        .Field("Cards", &ChainBeltView::_place)
        .Field("Slots", &ChainBeltView::_slots)
        .Field("Arrows", &ChainBeltView::_arrows)
        .Field("Movement", &ChainBeltView::_movement)
        .Field("Gems", &ChainBeltView::_gems);
}

void ChainBeltView::OnCreated() {
    // The chain is held from here on, so its last card can still leave after the model has moved
    // to another one. It needs a card left to show.
    _chain = _model->CurrentInstance();
    _step = _chain->CurrentStep;
    // Leaves the last slot empty: with five slots, four cards are made.
    for (std::size_t slot = 0; slot + 1 < _slots.size(); ++slot)
        AddCard(_step + static_cast<int>(slot));
    Place(1);
    _cards.front()->Play("Open");
}

// New ones lie below those that are further.
void ChainBeltView::AddCard(int step) {
    if (step >= _chain->CardCount) return;
    const ChainCardPlace place{_chain, step};
    auto& object = _instantiator->InstantiateWithSubContext(
        _card,
        [&](Kiln::Container& container) {
            // The card's own components get their place and reward from these bindings.
            container.BindInstance(std::make_shared<ChainCardPlace>(place));
            container.BindInstance(std::make_shared<Reward>(place.Card().Reward));
        },
        _place.Get());
    object.SetName(std::to_string(step + 1));
    object.SetSiblingIndex(0);
    _cards.emplace_back(*object.Get<Kiln::Animator>());
}

// Whatever lies above the popup, such as the thanks for a payment, is waited for.
void ChainBeltView::OnFrame() {
    // While the belt moves, nothing else is checked, so several steps gained at once are played
    // one after another. Unscaled time keeps it moving when game time is slowed or stopped.
    if (_seconds) {
        *_seconds += static_cast<float>(Kiln::Engine::Current().clock.UnscaledFrameSeconds());
        return *_seconds < _movement.Duration() ? Place(_movement.At(*_seconds)) : Arrive();
    }
    if (_popups->AnyVisible().Value()) return;
    if (_step < _chain->CurrentStep) return SendFirstAway();
    // Checked after the steps, so a claimed card leaves before the popup closes.
    if (_chain != _model->CurrentInstance()) _uiState->MenuOpen.Set(Menu::None);
}

void ChainBeltView::SendFirstAway() {
    const auto& reward = _chain->Cards[static_cast<std::size_t>(_step)].Reward;
    const auto from = _cards.front()->Object().transform.Position();
    if (reward.Type == RewardType::addToGems)
        Add(Kiln::Timer(0, 0.08).Take(std::min(reward.IntAmount(), 10)).Subscribe([=, this](std::int64_t) {
            _gems->SlerpFromHud(from);
        }));
    _cards.front()->Play("Leave");
    // The object outlives its place in the list, so it can finish leaving while Place no longer
    // moves it.
    _cards.front()->Object().Destroy(_movement.Duration());
    _cards.pop_front();
    ++_step;
    // With five slots and the front now at step 1, this adds step 4, which waits in the last slot.
    AddCard(_step + static_cast<int>(_slots.size()) - 2);
    _seconds = 0;
    // The list has shifted by one, so a share of 0 leaves the remaining cards where they stood.
    Place(0);
}

void ChainBeltView::Arrive() {
    _seconds.reset();
    // The last frame may have overshot the duration, so the cards are put exactly on their slots.
    Place(1);
    if (!_cards.empty()) _cards.front()->Play("Unlock");
}

void ChainBeltView::Place(float share) const {
    for (std::size_t i = 0; i < _cards.size(); ++i)
        Put(_cards[i]->Object(), static_cast<float>(i + 1) - share);
    for (std::size_t i = 0; i < _arrows.size(); ++i) {
        // At rest, arrow i lies between slots i + 1 and i + 2, so it needs a card in the farther
        // one. With 5 cards and step 2 in front, the first arrow shows and the second doesn't.
        _arrows[i]->SetActive(_step + static_cast<int>(i) + 2 < _chain->CardCount);
        const auto way = Put(*_arrows[i], static_cast<float>(i) + 2.5F - share);
        _arrows[i]->transform.SetLocalRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    }
}

// Between two slots it goes straight on, and grows or shrinks on its way. Answers where that leads.
Kiln::Vector3 ChainBeltView::Put(Kiln::SceneObject& object, float slot) const {
    // Slot 2.5 lies halfway between slots 2 and 3. The limit keeps next + 1 valid: with five
    // slots, slot 4 becomes next = 3 and left = 1, which is the last slot itself.
    const auto next = std::min(static_cast<std::size_t>(slot), _slots.size() - 2);
    const auto& to = _slots[next]->transform;
    const auto& from = _slots[next + 1]->transform;
    const float left = slot - static_cast<float>(next);
    const auto way = to.LocalPosition() - from.LocalPosition();
    object.transform.SetLocalPosition(to.LocalPosition() - way * left);
    object.transform.SetLocalScale(to.LocalScale() + (from.LocalScale() - to.LocalScale()) * left);
    return way;
}

} // namespace Quorvel::Tillwick
