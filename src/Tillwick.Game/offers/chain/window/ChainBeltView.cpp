/*
 * Shows the next cards of a chain on a belt of slots and moves them forward when a card is
 * claimed. The model's events only update _chain and _currentStep. OnFrame then lets
 * _displayedStep catch up, one animated advance at a time. The front of _cards always belongs to
 * _displayedStep, which is what Rebind, AddCard and Place count from.
 */
#include "Tillwick.Game/offers/chain/window/ChainBeltView.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/chain/window/ChainOfferCardView.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Quorvel::Tillwick {

static const Kiln::Listed<ChainBeltView> listed;

void ChainBeltView::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChainBeltView>(info)
        .Field("Card", &ChainBeltView::_card)
        .Field("Cards", &ChainBeltView::_cardParent)
        .Field("SlotPositions", &ChainBeltView::_slotPositions)
        .Field("Arrows", &ChainBeltView::_arrows)
        .Field("AdvanceCurve", &ChainBeltView::_advanceCurve)
        .Field("RewardVisuals", &ChainBeltView::_rewardVisuals)
        .Field("Gems", &ChainBeltView::_gems);
}

void ChainBeltView::OnCreated() {
    // This comes first because Rebind fills _chain, which CurrentStepOf reads below.
    Add(_model->Cards().Subscribe([this](const auto& cards) { Rebind(cards); }));
    Add(_model->Advanced().Subscribe([this](int step) { _currentStep = step; }));
    _displayedStep = _currentStep = CurrentStepOf(_chain);
    // One slot stays free as the place where new cards enter. With 5 slots and step 0, cards 0 to
    // 3 are added.
    for (std::size_t slot = 0; slot + 1 < _slotPositions.size(); ++slot)
        AddCard(_displayedStep + static_cast<int>(slot));
    Place(1);
    if (!_cards.empty()) _cards.front()->Play("Open");
}

// When the chain is gone, its cards stay visible until the popup closes.
void ChainBeltView::Rebind(const std::vector<ChainCardViewModel>& cards) {
    if (cards.empty()) return;
    _chain = cards;
    // The visible cards are consecutive steps. A new list that is too short for them makes at
    // throw.
    auto step = static_cast<std::size_t>(_displayedStep);
    for (const auto& card : _cards)
        card->Get<ChainOfferCardView>()->Bind(_chain.at(step++));
}

int ChainBeltView::CurrentStepOf(const std::vector<ChainCardViewModel>& cards) const {
    const auto isClaimed = [](const auto& card) { return card.State == ChainCardState::Claimed; };
    // If all cards are claimed, this is the number of cards, and the belt starts empty.
    return static_cast<int>(std::ranges::find_if_not(cards, isClaimed) - cards.begin());
}

// The new card is drawn beneath those in front of it.
void ChainBeltView::AddCard(int step) {
    // Near the end of the chain nothing is added, so the belt gets shorter and finally empty.
    if (step >= std::ssize(_chain)) return;
    const auto& card = _chain[static_cast<std::size_t>(step)];
    auto& object = _instantiator->InstantiateWithSubContext(
        _card,
        [&](Kiln::Container& container) {
            container.BindInstance(std::make_shared<Reward>(card.Card.Reward));
        },
        _cardParent.Get());
    object.SetName(std::to_string(step + 1));
    object.SetSiblingIndex(0);
    const auto view = object.Get<ChainOfferCardView>();
    if (const auto* visual = _rewardVisuals->TryGet(card.Card.Reward.Type)) view->SetReward(*visual);
    view->Bind(card);
    _cards.emplace_back(*object.Get<Kiln::Animator>());
}

// The belt doesn't start while something covers the popup, such as the thanks for a payment.
void ChainBeltView::OnFrame() {
    // _elapsed has a value only during an advance. If two steps were claimed meanwhile, the second
    // advance waits for the first to finish.
    if (_elapsed) {
        *_elapsed += static_cast<float>(Kiln::Engine::Current().clock.UnscaledFrameSeconds());
        return *_elapsed < _advanceCurve.Duration() ? Place(_advanceCurve.At(*_elapsed)) : FinishAnimation();
    }
    if (_displayedStep < _currentStep && !_popups->AnyVisible().Value()) PlayAdvance();
}

void ChainBeltView::PlayAdvance() {
    const auto& reward = _chain[static_cast<std::size_t>(_displayedStep)].Card.Reward;
    // At most 10 is passed on, so a reward of 50 gems gives 10 and one of 3 gives 3. The front
    // card's position is needed, so this runs before the card is removed.
    if (reward.Type == RewardType::addToGems)
        _gems->SlerpFromHud(_cards.front()->Object().transform.Position(), std::min(reward.IntAmount(), 10));
    _cards.front()->Play("Leave");
    _cards.front()->Object().Destroy(_advanceCurve.Duration());
    // From here on Place no longer moves the leaving card, whose object stays for the length of
    // the curve.
    _cards.pop_front();
    ++_displayedStep;
    // With 5 slots and _displayedStep now 1, this adds step 4 behind cards 1 to 3.
    AddCard(_displayedStep + static_cast<int>(_slotPositions.size()) - 2);
    _elapsed = 0;
    // The remaining cards have moved up one index, so a share of 0 leaves them where they were and
    // puts the new one in the last slot.
    Place(0);
}

void ChainBeltView::FinishAnimation() {
    _elapsed.reset();
    // Sets the final positions exactly, wherever the last frame left the cards.
    Place(1);
    if (!_cards.empty()) _cards.front()->Play("Unlock");
}

void ChainBeltView::Place(float share) const {
    // The share runs from 0, one slot behind, to 1, in place. At 0.25 the third card is at slot
    // 2.75.
    for (std::size_t i = 0; i < _cards.size(); ++i)
        PlaceBetweenSlots(_cards[i]->Object(), static_cast<float>(i + 1) - share);
    for (std::size_t i = 0; i < _arrows.size(); ++i) {
        // At rest, arrow i lies between slots i + 1 and i + 2 and shows only if the farther card
        // exists. In a chain of 6 at step 3, arrow 0 needs step 5 and shows, while arrow 1 needs
        // step 6 and is hidden.
        _arrows[i]->SetActive(_displayedStep + static_cast<int>(i) + 2 < std::ssize(_chain));
        const auto way = PlaceBetweenSlots(*_arrows[i], static_cast<float>(i) + 2.5F - share);
        _arrows[i]->transform.SetLocalRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    }
}

// Places the object on the line between two slots, with a size between theirs. Returns the line's direction.
Kiln::Vector3 ChainBeltView::PlaceBetweenSlots(Kiln::SceneObject& object, float slot) const {
    // Needs at least two slots. The limit keeps next + 1 valid: with 5 slots, slot 4 becomes next
    // 3 with 1 left over, which is exactly the last slot. Larger values continue the line beyond
    // it.
    const auto next = std::min(static_cast<std::size_t>(slot), _slotPositions.size() - 2);
    const auto& to = _slotPositions[next]->transform;
    const auto& from = _slotPositions[next + 1]->transform;
    const float left = slot - static_cast<float>(next);
    const auto way = to.LocalPosition() - from.LocalPosition();
    object.transform.SetLocalPosition(to.LocalPosition() - way * left);
    object.transform.SetLocalScale(to.LocalScale() + (from.LocalScale() - to.LocalScale()) * left);
    return way;
}

} // namespace Quorvel::Tillwick
