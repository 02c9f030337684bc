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

// A quick selection: the cheapest upgrade for coins and the cheapest good one for seeds. Each visit also
// offers another item for gems, and a random gem pack.
class MainShopQuickContent : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const TutorialPlayerGoals* goals) { _goals = goals; }
    static constexpr auto Injection = &MainShopQuickContent::Init;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _seedOffers = {}; }

    // Whether the first offer is the farmer that the tutorial wants now.
    Kiln::Stream<bool> IsQuickUpgradesTutorialTarget() const;

private:
    void OfferUpgrade(std::size_t slot, const IMainShopData::Items& items);
    void CreateQuickGemOffer();
    void CreateQuickIAPOffer();
    // Replaces an offer with a gap, which stays until the next visit.
    void ReplaceWithGap(std::size_t slot);
    Kiln::Stream<bool> IsSeedUpgradeSold() const;
    void Clear(std::size_t slot);
    // Sorts the rows by slot, because new rows are added at the end.
    void FixSiblingOrder() const;

    Kiln::Need<const MainShopData> _shop{*this};
    Kiln::Need<const GemShopManager> _gemShop{*this};
    Kiln::Need<const GameService> _game{*this};
    const TutorialPlayerGoals* _goals = nullptr; // null without a tutorial
    const GemItem* _currentGemItem = nullptr;
    std::array<Kiln::Ref<Kiln::SceneObject>, 4> _quickOffers;
    std::string _seedUpgrade; // id of the upgrade in slot 1, or of the last one there
    Kiln::Subscription _seedOffers;
};

} // namespace Quorvel::Tillwick
