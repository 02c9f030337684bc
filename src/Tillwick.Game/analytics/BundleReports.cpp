/*
 * Follows a bundle offer from its start through its popup to rejection or purchase. The
 * constructor subscribes through GameAnalytics, and most parameters are read from OfferManager and
 * PlayerData when an event arrives, so they describe the offer that is current at that moment. The
 * start of an offer feeds two events with different parameters.
 */
#include "Tillwick.Game/analytics/BundleReports.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/OfferEventParams.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static bool IsTimedOfferPopup(MenuId menu) {
    return menu == MenuId::BundleOfferPopup || menu == MenuId::Plot5OfferPopup;
}

BundleReports::BundleReports(GameAnalytics& analytics, const OfferManager& offers, const PlayerData& player,
                             const UIState& uiState, const IAPManager& store) {
    using namespace OfferEventParams;
    // Ignores its argument, so the same function serves offers, menus and purchases. It
    // dereferences the current product unchecked and therefore needs a running offer.
    const auto current = [&offers, &player](const auto&) {
        const auto product = offers.CurrentProduct();
        return Core(product->BundleId, product->StoreProductId, player.CurrentOfferOrigin.Value());
    };

    analytics.Report(offers.OfferBegun, "Offer_Given", [&](const auto& offer) {
        return EventParameters{{"Bundle_ID", offer->BundleId},
                               {"Originator", offers.OfferOriginator.Value()},
                               {"Time", player.OfferTimer.Value()}};
    });
    analytics.Report(offers.OfferBegun, TriggeredEvent, [=, &player](const auto& offer) {
        return Triggered(current(offer), player.CurrentOfferOrigin.Value());
    });
    // These popups count just while there is an offer, since otherwise there would be nothing for
    // the parameters to describe.
    const auto opened = uiState.MenuIdOpen.Filter(
        [&offers](MenuId menu) { return IsTimedOfferPopup(menu) && offers.CurrentOffer.Value(); });
    analytics.Report(opened, OpenedEvent, current);
    analytics.Report(offers.OfferRejected, "Offer_Rejected",
                     [](const std::string& bundle) { return EventParameters{{"Bundle_ID", bundle}}; });
    // The offer ends only after these reports.
    const auto bought = store.IAPCompleted.Filter([&player](const IAPTransactionState& purchase) {
        // ShouldReportSale has to come first, as Item is read only for purchases that it accepts.
        // Comparing the bundle ids keeps other purchases from being reported with the current
        // offer's data.
        return IAPManager::ShouldReportSale(purchase) &&
               purchase.Item->BundleId == player.CurrentOfferBundleID.Value();
    });
    analytics.Report(bought, PurchasedEvent,
                     [=](const auto& purchase) { return Purchased(current(purchase)); });
}

} // namespace Quorvel::Tillwick
