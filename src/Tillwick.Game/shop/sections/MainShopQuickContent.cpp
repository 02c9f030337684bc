/*
 * Fills four slots with offers: 0 for coins, 1 for seeds, 2 for gems and 3 for a gem pack.
 * OnCreated subscribes slot 0 to the shop's list, whereas OnEnabled prepares the others for each
 * visit. Making an offer clears its slot, stores the new row and puts the rows back in order. When
 * a coin, seed or gem offer goes away, a gap takes its place so that the rows below don't move up
 * under the player's finger.
 */
#include "Tillwick.Game/shop/sections/MainShopQuickContent.h"

#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/shop/gems/GemMenuItem.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/page/IAPMenuItem.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/shop/page/UpgradeItemMgr.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopQuickContent> listed;

void MainShopQuickContent::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MainShopQuickContent>(info).Member("IsQuickUpgradesTutorialTarget",
                                                   &MainShopQuickContent::IsQuickUpgradesTutorialTarget);
}

Kiln::Stream<bool> MainShopQuickContent::IsQuickUpgradesTutorialTarget() const {
    if (!_goals) return Kiln::Just(false);
    const auto& carrots = _game->Plots.At(1).Data->Name;
    return Kiln::CombineLatest(
               _goals->VisualStep, _game->CurrentLocation.PlayerGoalStep, _shop->CashBuyableUpgradeItems(),
               [carrots](std::int32_t shown, std::int32_t saved, const IMainShopData::Items& items) {
                   constexpr auto step = NumberOf(TutorialStep::automate_carrots);
                   if (shown != step || saved != step || items.empty()) return false;
                   // Only the front item counts, because OfferUpgrade builds slot 0 from it.
                   const auto& first = *items.front()->Item;
                   return first.booster.BoosterType == BoosterType::unlockFarmer && first.PlotName == carrots;
               })
        .Distinct();
}

void MainShopQuickContent::OnCreated() {
    Add(_shop->CashBuyableUpgradeItems().Subscribe(
        [this](const IMainShopData::Items& items) { OfferUpgrade(0, items); }));
    Add(_gemShop->OnGemItemPurchased.Subscribe([this](const GemItem& bought) {
        // Product ids are compared, not rows, so it doesn't matter which row sold the item.
        if (_currentGemItem && _currentGemItem->ProductID == bought.ProductID) ReplaceWithGap(2);
    }));
}

void MainShopQuickContent::OnEnabled() {
    // This must come before subscribing: with slot 1 empty, an empty first list leaves no gap
    // behind, and later lists are ignored until the next visit.
    Clear(1); // the last visit's offer
    // The flag lives in the lambda, so each visit starts with true and lets its first list
    // through. Later lists count only while slot 1 holds an offer or a gap; a gap can thus become
    // an offer again.
    _seedOffers = _shop->SeedItemsToAdvise().Subscribe(
        [this, isOpening = true](const IMainShopData::Items& items) mutable {
            // An offer that appears later would push the others down.
            if (std::exchange(isOpening, false) || _quickOffers[1]) OfferUpgrade(1, items);
        });
    if (_game->IsMainLocation()) CreateQuickGemOffer();
    CreateQuickIAPOffer();
}

void MainShopQuickContent::OfferUpgrade(std::size_t slot, const IMainShopData::Items& items) {
    if (items.empty()) return ReplaceWithGap(slot);
    Clear(slot);
    auto& row = _quickOffers.at(slot);
    row = UpgradeItemMgr::MakeRow(*Get<MainShopSection>(), items.front());
    row->SetName(slot == 0 ? "coins" : "seeds");
    // Remembered because the upgrade may already have left the list when IsSeedUpgradeSold needs
    // its id.
    if (slot == 1) _seedUpgrade = items.front()->Item->id;
    FixSiblingOrder();
}

void MainShopQuickContent::ReplaceWithGap(std::size_t slot) {
    // A slot that shows nothing has no place to keep, so no gap is made for it.
    if (!_quickOffers.at(slot)) return;
    Clear(slot);
    auto& gap = _quickOffers[slot];
    gap = Get<MainShopSection>()->MakeGap();
    if (gap && slot == 1) gap->Add(RXExt::SubscribeToActive(IsSeedUpgradeSold(), *gap->FindChild("check")));
    FixSiblingOrder();
}

// Whether the last upgrade offered for seeds was bought. Otherwise it is gone because it is no longer
// advised.
Kiln::Stream<bool> MainShopQuickContent::IsSeedUpgradeSold() const {
    // The id is copied, so a later offer in slot 1 doesn't change what an earlier gap asks. The
    // search uses the buyable list because the advised one can also drop upgrades that weren't
    // bought.
    return _shop->SeedBuyableUpgradeItems().Map([id = _seedUpgrade](const IMainShopData::Items& items) {
        return std::ranges::none_of(items, [&](const auto& item) { return item->Item->id == id; });
    });
}

void MainShopQuickContent::CreateQuickGemOffer() {
    Clear(2);
    // The previous item is passed in and then overwritten; if null comes back, slot 2 stays empty.
    _currentGemItem = _gemShop->getNewGemOffer(_currentGemItem);
    if (_currentGemItem) _quickOffers[2] = GemMenuItem::MakeRow(*Get<MainShopSection>(), *_currentGemItem);
    FixSiblingOrder();
}

void MainShopQuickContent::CreateQuickIAPOffer() {
    Clear(3);
    // Slot 3 is already cleared, so it stays empty if there is no pack for the number drawn.
    if (const auto pack = IAPManager::GemPack(Kiln::Random::Shared().Next(1, 7))) {
        _quickOffers[3] = IAPMenuItem::MakeRow(*Get<MainShopSection>(), *pack);
        _quickOffers[3]->Get<IAPMenuItem>()->ShowDisclaimer(true);
    }
    FixSiblingOrder();
}

void MainShopQuickContent::Clear(std::size_t slot) {
    // Empties the slot before the row is destroyed, so _quickOffers no longer refers to it.
    const auto row = std::exchange(_quickOffers.at(slot), {});
    if (!row) return;
    row->SetActive(false); // at once, because the next tap may be for the row below
    row->Destroy();
}

void MainShopQuickContent::FixSiblingOrder() const {
    // Counts filled slots only: if slot 1 is empty, slots 0, 2 and 3 get places 0, 1 and 2.
    std::size_t place = 0;
    for (const auto& row : _quickOffers)
        if (row) row->SetSiblingIndex(place++);
}

} // namespace Quorvel::Tillwick
