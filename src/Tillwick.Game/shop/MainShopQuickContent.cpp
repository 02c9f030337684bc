/*
 * Keeps up to two rows in a shop section: the front item of the coin upgrades in slot 0 and that
 * of the seed upgrades in slot 1. Each list that MainShopData sends replaces the row of its slot,
 * and the rows are then put back in order. Init has to run before OnCreated and IsTutorialTarget,
 * which read the pointers it stores.
 */
#include "Tillwick.Game/shop/MainShopQuickContent.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/progression/TutorialStepRules.h"
#include "Tillwick.Game/shop/MainShopData.h"
#include "Tillwick.Game/shop/MainShopSection.h"
#include "Tillwick.Game/shop/UpgradeItemMgr.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopQuickContent> listed;

void MainShopQuickContent::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MainShopQuickContent>(info).Member("IsTutorialTarget",
                                                   &MainShopQuickContent::IsTutorialTarget);
}

void MainShopQuickContent::Init(const MainShopData& shop, const EventState& farm) {
    _shop = &shop;
    _farm = &farm;
}

Kiln::Stream<bool> MainShopQuickContent::IsTutorialTarget() const {
    return Kiln::CombineLatest(_farm->PlayerGoalStep, _shop->CashBuyableUpgradeItems(),
                               [](std::int32_t step, const IMainShopData::Items& items) {
                                   // Reads the same front item that OfferUpgrade puts into slot 0,
                                   // so the answer concerns the coin row. The check for an empty
                                   // list has to come before front().
                                   return step == static_cast<int>(TutorialStep::automate_carrots) &&
                                          !items.empty() &&
                                          items.front()->Item->booster.BoosterType ==
                                              BoosterType::unlockFarmer;
                               });
}

void MainShopQuickContent::OnCreated() {
    using Items = IMainShopData::Items;
    Add(_shop->CashBuyableUpgradeItems().Subscribe([this](const Items& items) { OfferUpgrade(0, items); }));
    Add(_shop->SeedBuyableUpgradeItems().Subscribe([this](const Items& items) { OfferUpgrade(1, items); }));
}

void MainShopQuickContent::OfferUpgrade(std::size_t slot, const IMainShopData::Items& items) {
    auto& row = _quickOffers.at(slot);
    // The old row goes even if the new list is empty. Clearing the reference then leaves the slot
    // empty, and FixSiblingOrder passes over it.
    if (row) row->Destroy();
    row = {};
    if (!items.empty()) {
        row = UpgradeItemMgr::MakeRow(*Get<MainShopSection>(), items.front());
        row->SetName(slot == 0 ? "coins" : "seeds");
    }
    FixSiblingOrder();
}

void MainShopQuickContent::FixSiblingOrder() const {
    // Counts existing rows, not slots: with both rows they stand at 0 and 1, but a seed row
    // without a coin row stands at 0.
    std::size_t place = 0;
    for (const auto& row : _quickOffers)
        if (row) row->SetSiblingIndex(place++);
}

} // namespace Quorvel::Tillwick
