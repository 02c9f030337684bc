#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/progression/research/ResearchForecast.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

class GameSettings;
class ILocalizationService;
class RewardService;

// The popup of the research node that the player has chosen: what its next level brings, and the way to buy
// it. Tokens that are missing are sold for gems.
class TechTreeUpgradePopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init();
    static constexpr auto Injection = &TechTreeUpgradePopup::Init;

    // The node
    Kiln::Stream<std::string> NodeNameText() const { return NodeText(".Name"); }
    Kiln::Stream<std::string> NodeLoreText() const { return NodeText(".Lore"); }
    Kiln::Stream<std::string> NodeEffectInactiveText() const;
    Kiln::Stream<std::string> CurrentModifierValue() const {
        return ValueText(&TechTreeNodeState::ModifierValue);
    }
    Kiln::Stream<std::string> NextModifierValue() const {
        return ValueText(&TechTreeNodeState::NextModifierValue);
    }
    Kiln::Stream<std::int32_t> NodeUpgradePrice() const;
    Kiln::Stream<bool> IsLocked() const;
    Kiln::Stream<bool> IsComplete() const;
    // Names a neighbour that opens the node: the first one that is open itself, or else the first in the
    // table.
    Kiln::Stream<std::string> Requirement() const;
    // Whether the next level raises the farm's coins per second, and the amounts before and after.
    Kiln::Stream<bool> RaisesIncome() const;
    Kiln::Stream<std::string> CurrentIncome() const { return IncomeText(&ResearchForecast::Income::Now); }
    Kiln::Stream<std::string> NextIncome() const { return IncomeText(&ResearchForecast::Income::Next); }

    // The purchase
    Kiln::Stream<bool> ShowUpgradeButton() const;
    Kiln::Stream<std::string> BuyMissingTokensText() const;
    Kiln::Property<std::int32_t> MissingResearchTokens{0};
    Kiln::Property<std::int32_t> GemPriceForMissingTokens{0};
    Kiln::Property<bool> IsUpgradeInProgress{false};
    const Kiln::Subject<std::string> OnNodeUpgradeTrigger; // for the animator

    void Upgrade();
    void BuyMissingTokensWithGems();
    void ClosePopup();

private:
    using Node = std::shared_ptr<TechTreeNodeState>;

    void ShowNode(const Node& node);
    Kiln::Routine CelebrateAndUpgrade(Node node);

    // Sends each chosen node, but not the null that follows when the popup closes.
    Kiln::Stream<Node> Shown() const;
    Kiln::Stream<std::string> NodeText(const char* kind) const;
    Kiln::Stream<std::string> ValueText(Kiln::Derived<BigDouble> TechTreeNodeState::* value) const;
    Kiln::Stream<std::string> IncomeText(BigDouble ResearchForecast::Income::* when) const;

    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<RewardService> _rewards{*this};
    Kiln::Need<TechTreeRunner> _runner{*this};
    Kiln::Need<const TechTreeNodeStates> _nodes{*this};
    Kiln::Need<const ResearchForecast> _forecast{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    Kiln::Ref<Kiln::SceneObject> _nodeParent;
    ObjectTemplate _nodePrefab;
    float _closingDelayAfterUpgrade = 0; // seconds
};

} // namespace Quorvel::Tillwick
