/*
 * Shows the chosen research node and sells its next level. The choice lives in
 * TechTreeRunner::UpgradePopupNodeState: a node opens the popup, null closes it, and the streams
 * that describe the node start from Shown. Upgrade either plays CelebrateAndUpgrade or, if tokens
 * are short, sets the missing number and its price in gems. BuyMissingTokensWithGems pays that
 * price, grants the tokens and calls Upgrade again.
 */
#include "Tillwick.Game/progression/research/TechTreeUpgradePopup.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/research/TechTreeManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/hud/HudCounters.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreeUpgradePopup> listed;

void TechTreeUpgradePopup::Describe(Kiln::ClassInfo& info) {
    using P = TechTreeUpgradePopup;
    Kiln::Class<P>(info)
        .Field("nodeParent", &P::_nodeParent)
        .Field("nodePrefab", &P::_nodePrefab)
        .Field("closingDelayAfterUpgrade", &P::_closingDelayAfterUpgrade)
        .Member("NodeNameText", &P::NodeNameText)
        .Member("NodeLoreText", &P::NodeLoreText)
        .Member("NodeEffectInactiveText", &P::NodeEffectInactiveText)
        .Member("CurrentModifierValue", &P::CurrentModifierValue)
        .Member("NextModifierValue", &P::NextModifierValue)
        .Member("NodeUpgradePrice", &P::NodeUpgradePrice)
        .Member("IsLocked", &P::IsLocked)
        .Member("IsComplete", &P::IsComplete)
        .Member("Requirement", &P::Requirement)
        .Member("RaisesIncome", &P::RaisesIncome)
        .Member("CurrentIncome", &P::CurrentIncome)
        .Member("NextIncome", &P::NextIncome)
        .Member("ShowUpgradeButton", &P::ShowUpgradeButton)
        .Member("BuyMissingTokensText", &P::BuyMissingTokensText)
        .Member("MissingResearchTokens", &P::MissingResearchTokens)
        .Member("GemPriceForMissingTokens", &P::GemPriceForMissingTokens)
        .Member("IsUpgradeInProgress", &P::IsUpgradeInProgress)
        .Member("OnNodeUpgradeTrigger", &P::OnNodeUpgradeTrigger)
        .Operation("Upgrade", &P::Upgrade)
        .Operation("BuyMissingTokensWithGems", &P::BuyMissingTokensWithGems)
        .Operation("ClosePopup", &P::ClosePopup);
}

// The popup is hidden until a node is chosen, so it subscribes on injection.
void TechTreeUpgradePopup::Init() {
    Add(_runner->UpgradePopupNodeState.Subscribe([this](const Node& node) { ShowNode(node); }));
}

void TechTreeUpgradePopup::ShowNode(const Node& node) {
    RXExt::DestroyAndNotifyChildren(*_nodeParent); // removes the previous node
    if (node) _instantiator->InstantiateWithObjectContext(_nodePrefab, node, _nodeParent.Get());
    // Comes last, so the new node is in place before the popup appears. With null, nothing was
    // created and the popup is hidden.
    Object().SetActive(node != nullptr);
}

// The node

Kiln::Stream<TechTreeUpgradePopup::Node> TechTreeUpgradePopup::Shown() const {
    // Drops the null that closing sends, so the functions behind this stream can use the node
    // without a check.
    return _runner->UpgradePopupNodeState.Filter([](const Node& node) { return node != nullptr; });
}

Kiln::Stream<std::string> TechTreeUpgradePopup::NodeText(const char* kind) const {
    return Shown().Map([this, kind](const Node& node) {
        // The kind is appended without a dot, so it must bring its own, unlike the kind given to
        // EffectText.
        return _texts->Text("TechTree.Node." + node->Config().LocKey + kind);
    });
}

Kiln::Stream<std::string> TechTreeUpgradePopup::NodeEffectInactiveText() const {
    return Shown().Map([this](const Node& node) { return node->EffectText(*_texts, "EffectInactive"); });
}

Kiln::Stream<std::string>
TechTreeUpgradePopup::ValueText(Kiln::Derived<BigDouble> TechTreeNodeState::* value) const {
    // The member pointer lets the current and the next value share this code. SwitchMap leaves the
    // previous node's stream when another node is chosen, so a late change there can't overwrite
    // the text.
    return Shown().SwitchMap([value](const Node& node) {
        return ((*node).*value).Map([type = node->Config().Modifier.Type](BigDouble amount) {
            return TechTreeRunner::GetModifierValueText(amount, type);
        });
    });
}

Kiln::Stream<std::int32_t> TechTreeUpgradePopup::NodeUpgradePrice() const {
    return Shown().Map([](const Node& node) { return node->Config().UpgradeCost; });
}

Kiln::Stream<bool> TechTreeUpgradePopup::IsLocked() const {
    return Shown().SwitchMap([](const Node& node) { return node->IsLocked; });
}

Kiln::Stream<bool> TechTreeUpgradePopup::IsComplete() const {
    return Shown().SwitchMap([](const Node& node) { return node->IsComplete; });
}

Kiln::Stream<std::string> TechTreeUpgradePopup::Requirement() const {
    return Shown().Map([this](const Node& node) {
        const auto& neighbours = node->Config().ConnectedNodes;
        // The locks are read when the node is chosen and aren't watched afterwards.
        const auto isOpen = [this](const std::string& id) { return !(*_nodes->Find(id))->IsLocked.Value(); };
        const auto open = std::ranges::find_if(neighbours, isOpen);
        // Names the first connected node that is open, since the player can work on that one now.
        // If A is locked and B is open, the text names B; if both are locked, it names A.
        const auto& next = **_nodes->Find(open == neighbours.end() ? neighbours.front() : *open);
        return _texts->Text("TechTree.Locked", {_texts->Text(next.Config().NameKey())});
    });
}

Kiln::Stream<std::string> TechTreeUpgradePopup::IncomeText(BigDouble ResearchForecast::Income::* when) const {
    return Shown().Map([this, when](const Node& node) {
        const auto income = _forecast->IncomeAfter(node->Config().Modifier);
        // Without a forecast the text is empty. Two empty texts are equal, so RaisesIncome then
        // gives false.
        return income ? HudCounters::PerSecondText((*income).*when) : "";
    });
}

// Compares the texts, because only a visible difference counts.
Kiln::Stream<bool> TechTreeUpgradePopup::RaisesIncome() const {
    return Kiln::CombineLatest(CurrentIncome(), NextIncome(), IsComplete(),
                               [](const std::string& now, const std::string& next, bool isComplete) {
                                   // A complete node has no further level to buy, so a higher
                                   // forecast doesn't count for it.
                                   return now != next && !isComplete;
                               });
}

// The purchase

Kiln::Stream<bool> TechTreeUpgradePopup::ShowUpgradeButton() const {
    // The button also goes away while an upgrade runs, because the popup stays open during the
    // closing delay.
    return Kiln::CombineLatest(
        IsUpgradeInProgress, IsComplete(), IsLocked(),
        [](bool upgrading, bool complete, bool locked) { return !upgrading && !complete && !locked; });
}

Kiln::Stream<std::string> TechTreeUpgradePopup::BuyMissingTokensText() const {
    return MissingResearchTokens.Map(
        [this](std::int32_t missing) { return _texts->Text("TechTree.NotEnoughTokensText2", {missing}); });
}

void TechTreeUpgradePopup::Upgrade() {
    const auto node = _runner->UpgradePopupNodeState.Value();
    // A second call during the delay would otherwise start another routine, and each routine would
    // try to buy a level.
    if (!node || IsUpgradeInProgress.Value()) return;
    const auto missing = _runner->GetMissingResearchTokensForUpgrade(node->ID);
    if (missing == 0) return Play(CelebrateAndUpgrade(node));
    // Nothing is bought on this path. The two values only describe the offer that
    // BuyMissingTokensWithGems takes up: 4 missing tokens at 3 gems each cost 12.
    MissingResearchTokens.Set(missing);
    GemPriceForMissingTokens.Set(missing * _settings->ResearchTokenGemPrice);
}

// Takes the node by value, so the routine holds its own pointer while it waits, even if the choice
// is cleared or changed.
Kiln::Routine TechTreeUpgradePopup::CelebrateAndUpgrade(Node node) {
    IsUpgradeInProgress.Set(true);
    OnNodeUpgradeTrigger.Publish("ItemPurchased");
    co_await Kiln::Seconds(_closingDelayAfterUpgrade);
    // Tokens are taken only now, after the delay. UpgradeNode checks level and balance again, as
    // both may have changed since Upgrade looked.
    _runner->UpgradeNode(node->ID);
    // If another node was chosen during the wait, its popup stays open.
    if (_runner->UpgradePopupNodeState.Value() == node) ClosePopup();
    // Cleared after closing, so the upgrade button doesn't come back for a moment in between.
    IsUpgradeInProgress.Set(false);
}

void TechTreeUpgradePopup::BuyMissingTokensWithGems() {
    auto& page = *Object().GetInParents<TechTreeManager>();
    // If the payment fails, the missing number and the price stay set, so the offer still stands.
    if (!page.SpendGems(GemPriceForMissingTokens.Value(), "TechTreeTokenPurchase")) return;
    // Must come before the lines below: they clear the number that is granted here, and Upgrade
    // counts the missing tokens afresh.
    _rewards->GiveReward({RewardType::addToResearchTokens, MissingResearchTokens.Value()},
                         IncomeType::TechTreeTokenPurchase);
    MissingResearchTokens.Set(0);
    GemPriceForMissingTokens.Set(0);
    Upgrade();
}

void TechTreeUpgradePopup::ClosePopup() {
    // Clears the shortage, so the next node doesn't open with the offer made for this one.
    MissingResearchTokens.Set(0);
    // ShowNode receives this null through the subscription made in Init, and does the actual
    // removing and hiding.
    _runner->UpgradePopupNodeState.Set(nullptr);
}

} // namespace Quorvel::Tillwick
