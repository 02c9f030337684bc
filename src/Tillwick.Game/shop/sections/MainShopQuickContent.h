#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/shop/page/IMainShopData.h"

#include <array>
#include <string>

namespace Quorvel::Tillwick {

class GameService;
class GemShopManager;
class MainShopData;
class TutorialPlayerGoals;
struct GemItem;

// What can be bought next, at a glance: the cheapest upgrade for coins and the cheapest good one for seeds.
// Each visit brings another thing for gems, and another pack of them.
class MainShopQuickContent : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const TutorialPlayerGoals* goals) { _goals = goals; }
    static constexpr auto Injection = &MainShopQuickContent::Init;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _seedOffers = {}; }

    // The first offer is the farmer that the tutorial wants now.
    Kiln::Stream<bool> IsQuickUpgradesTutorialTarget() const;

private:
    void OfferUpgrade(std::size_t slot, const IMainShopData::Items& items);
    void CreateQuickGemOffer();
    void CreateQuickIAPOffer();
    // Nothing comes up in the place of what was sold until the next visit.
    void Empty(std::size_t slot);
    Kiln::Stream<bool> IsSeedUpgradeSold() const;
    void Clear(std::size_t slot);
    // Rows stand in the order of their slots, whichever was made last.
    void FixSiblingOrder() const;

    Kiln::Need<const MainShopData> _shop{*this};
    Kiln::Need<const GemShopManager> _gemShop{*this};
    Kiln::Need<const GameService> _game{*this};
    const TutorialPlayerGoals* _goals = nullptr; // where there is a tutorial
    const GemItem* _currentGemItem = nullptr;
    std::array<Kiln::Ref<Kiln::SceneObject>, 4> _quickOffers;
    std::string _seedUpgrade; // the id of the one that is offered, or was last
    Kiln::Subscription _seedOffers;
};

} // namespace Quorvel::Tillwick
