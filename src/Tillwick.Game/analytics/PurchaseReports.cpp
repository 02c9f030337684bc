/*
 * Turns the store's streams of started, failed, completed and refunded purchases into events.
 * Completed ones first pass ShouldReportSale, and one that does yields IAP_Complete and
 * IPurchaseReceipt, and also IAP_Validated if it is validated. Refunds don't pass that filter.
 * Describe makes the parameters that completed, validated and refunded purchases share.
 */
#include "Tillwick.Game/analytics/PurchaseReports.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

// Needs a purchase whose Item is set. Product may be missing; then price and currency are both
// left out, so that neither is reported without the other. An empty placement is left out too.
static EventParameters Describe(const IAPTransactionState& purchase) {
    EventParameters parameters{{"ProductID", purchase.Item->StoreProductId},
                               {"Bundle_ID", purchase.Item->BundleId}};
    const auto add = [&](const char* name, const auto& value) { parameters.emplace_back(name, value); };
    if (!purchase.Placement.empty()) add("product_origin", purchase.Placement);
    add("State", "N/A");
    add("TransactionID", purchase.TransactionId);
    if (purchase.Product) {
        add("Price", purchase.Product->DecimalPrice);
        add("CurrencyCode", purchase.Product->Currency);
    }
    add("IsValidated", purchase.IsValidated ? 1 : 0);
    return parameters;
}

PurchaseReports::PurchaseReports(GameAnalytics& analytics, const IAPManager& store,
                                 const OfferManager& offers) {
    analytics.Report(store.IAPStarted, "IAP_Started", [](const IAPStart& start) {
        return EventParameters{{"ProductID", start.Item->StoreProductId},
                               {"Placement", start.Placement},
                               {"Bundle_ID", start.Item->BundleId}};
    });
    // The product's ID comes from the failure itself, because the item can be missing here. A
    // missing item or an empty error is reported as the text "null", so each of these events has
    // the same four parameters.
    analytics.Report(store.IAPNotCompleted, "IAP_Not_Complete", [](const IAPFailure& failure) {
        return EventParameters{{"ProductID", failure.Failure.StoreProductId},
                               {"Bundle_ID", failure.Item ? failure.Item->BundleId : "null"},
                               {"Status", failure.Failure.Status},
                               {"Error", failure.Failure.Error.empty() ? "null" : failure.Failure.Error}};
    });

    const auto sales = store.IAPCompleted.Filter(IAPManager::ShouldReportSale);
    // Only bundles found among the offers get an originator. It is the value at the time of the
    // report, not one stored with the sale.
    analytics.Report(sales, "IAP_Complete", [&offers](const IAPTransactionState& sale) {
        auto parameters = Describe(sale);
        if (offers.Items.Find(sale.Item->BundleId))
            parameters.emplace_back("Originator", offers.OfferOriginator.Value());
        return parameters;
    });
    analytics.Report(sales.Filter([](const auto& sale) { return sale.IsValidated; }), "IAP_Validated",
                     Describe);
    analytics.Report(sales, "IPurchaseReceipt", [](const IAPTransactionState& sale) {
        return EventParameters{{"productID", sale.Item->StoreProductId},
                               {"purchaseDate", sale.PaidAt.ToString()},
                               {"transactionID", sale.TransactionId}};
    });
    analytics.Report(store.IAPRefunded, "IAP_Refunded", Describe);
}

} // namespace Quorvel::Tillwick
