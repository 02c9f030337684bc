#include "Tillwick.Game/shop/page/ImprovementButtonsManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"

#include <algorithm>
#include <functional>

namespace Quorvel::Tillwick {

static const Kiln::Listed<ImprovementButtonsManager> listed;

// How many of the items can be bought now.
static Kiln::Stream<int> itemsAvailable(const Kiln::Stream<IMainShopData::Items>& items) {
    return items
        .SwitchMap([](const IMainShopData::Items& list) {
            std::vector<Kiln::Stream<int>> counts;
            for (const auto& item : list)
                counts.push_back(
                    item->ItemBuyableObservable().Map([](bool buyable) { return buyable ? 1 : 0; }));
            return Kiln::CombineLatest(counts, 0, std::plus<int>());
        })
        .Distinct();
}

void ImprovementButtonsManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ImprovementButtonsManager>(info)
        .Member("NewUnseenAvailable", &ImprovementButtonsManager::NewUnseenAvailable)
        .Member("PresentWaits", &ImprovementButtonsManager::PresentWaits);
}

void ImprovementButtonsManager::Init(const UIState& uiState, const IMainShopData& mainShopData,
                                     const IGemSubscriptionService& gemSubscriptionService,
                                     const IDailyShoeboxService& dailyShoeboxService) {
    const auto available =
        Kiln::CombineLatest(itemsAvailable(mainShopData.CashBuyableUpgradeItems()),
                            itemsAvailable(mainShopData.SeedItemsToAdvise()), std::plus<int>())
            .ToProperty();
    Object().Add(
        available.Subscribe([this](int count) { _minimumSeen.Set(std::min(_minimumSeen.Value(), count)); }));
    const auto hasLeftShop = uiState.MenuIdOpen.Pairwise([](MenuId before, MenuId now) {
        return before == MenuId::FarmImprovementsFullscreen && now != before;
    });
    Object().Add(hasLeftShop.Filter(RXExt::IsTrue).Subscribe([this, available](bool) {
        _minimumSeen.Set(available.Value());
        dailyShoeboxUnseenAvailable.Set(false);
    }));
    Object().Add(dailyShoeboxService.OnDailyShoeboxGiven().Subscribe(
        [this](bool) { dailyShoeboxUnseenAvailable.Set(true); }));
    PresentWaits.Follow(
        RXExt::Or(RXExt::Or(gemSubscriptionService.CanBeClaimed(), mainShopData.ShoeboxesWait()),
                  dailyShoeboxUnseenAvailable));
    Object().Add(
        Kiln::CombineLatest(_minimumSeen, available, std::less<int>()).Subscribe([&mainShopData](bool isNew) {
            mainShopData.HasNewUpgrades.Set(isNew);
        }));
    NewUnseenAvailable.Follow(RXExt::Or(PresentWaits, mainShopData.HasNewUpgrades));
}

} // namespace Quorvel::Tillwick
