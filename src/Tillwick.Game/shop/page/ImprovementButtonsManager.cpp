/*
 * Joins the daily gems, the shoeboxes and the new upgrades into two flags that are offered by
 * name. PresentWaits feeds NewUnseenAvailable, so anything free sets both, while a new upgrade
 * sets only the second. A daily shoebox has a flag of its own here, which is set when the box is
 * given.
 */
#include "Tillwick.Game/shop/page/ImprovementButtonsManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/page/IMainShopData.h"
#include "Tillwick.Game/shop/page/NewUpgrades.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ImprovementButtonsManager> listed;

void ImprovementButtonsManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ImprovementButtonsManager>(info)
        .Member("NewUnseenAvailable", &ImprovementButtonsManager::NewUnseenAvailable)
        .Member("PresentWaits", &ImprovementButtonsManager::PresentWaits);
}

void ImprovementButtonsManager::Init(const GameService& game, const UIState& uiState,
                                     const IMainShopData& mainShopData, const NewUpgrades& newUpgrades,
                                     const IGemSubscriptionService& gemSubscriptionService,
                                     const IDailyShoeboxService& dailyShoeboxService) {
    // Cleared on leaving the shop, not on opening it, so the flag lasts through the visit. Gems to
    // claim or unopened shoeboxes still keep PresentWaits true afterwards.
    Object().Add(uiState.Left(MenuId::FarmImprovementsFullscreen).Subscribe([this](bool) {
        dailyShoeboxUnseenAvailable.Set(false);
    }));
    if (game.IsMainLocation()) // the shops of events have no shoeboxes
        Object().Add(dailyShoeboxService.OnDailyShoeboxGiven().Subscribe(
            [this](bool) { dailyShoeboxUnseenAvailable.Set(true); }));
    PresentWaits.Follow(
        RXExt::Or(RXExt::Or(gemSubscriptionService.CanBeClaimed(), mainShopData.ShoeboxesWait()),
                  dailyShoeboxUnseenAvailable));
    NewUnseenAvailable.Follow(RXExt::Or(PresentWaits, newUpgrades.AreThere));
}

} // namespace Quorvel::Tillwick
