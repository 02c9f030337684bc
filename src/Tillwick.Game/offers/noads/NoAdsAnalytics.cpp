/*
 * Reports what happens to no-ads offers and packages: an offer opened or closed, a purchase
 * started or completed, and a package that has expired. The constructor does all the wiring; after
 * that, events from the presenter, the store and the entitlement are turned into parameters by the
 * functions above it. The entitlement's status goes another way, as a user property for Firebase.
 */
#include "Tillwick.Game/offers/noads/NoAdsAnalytics.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/OfferEventParams.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/window/NoAdsOfferPresenter.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

// Gives a missing id a visible value, so that the parameter is never empty.
static std::string OrUnknown(const std::string& id) { return id.empty() ? "Unknown" : id; }

// A lifetime package gets no Duration_Days at all, while another one with 7 days gets the value 7.
static void AddPackage(EventParameters& parameters, const NoAdsPackage& package) {
    parameters.emplace_back("Package", NoAdsSlotKeys::ToKey(package.Slot));
    if (package.Slot != NoAdsSlot::Lifetime) parameters.emplace_back("Duration_Days", package.Days);
}

static EventParameters DescribeStart(const IAPStart& start) {
    const auto& package = *start.Terms.NoAds;
    EventParameters parameters{{"Campaign_ID", OrUnknown(package.CampaignId)}};
    AddPackage(parameters, package);
    parameters.emplace_back("ProductID", start.Item->StoreProductId);
    parameters.emplace_back("EntryPoint", start.Placement);
    return parameters;
}

// The sale must have a NoAds package, which the filter in the constructor ensures. DescribeStart
// relies on a filter in the same way.
static EventParameters DescribeSale(const IAPTransactionState& sale) {
    const auto& package = *sale.NoAds;
    auto parameters = OfferEventParams::NoAdsCore(package.OfferId, package.CampaignId, sale.Placement);
    AddPackage(parameters, package);
    parameters.emplace_back("TransactionID", OrUnknown(sale.TransactionId));
    return parameters;
}

// Needs no filter, since a grant holds its package directly.
static EventParameters DescribeEnd(const NoAdsGrant& grant) {
    EventParameters parameters;
    AddPackage(parameters, grant.Package);
    parameters.emplace_back("Campaign_ID", OrUnknown(grant.Package.CampaignId));
    parameters.emplace_back("TransactionID", OrUnknown(grant.TransactionId));
    return parameters;
}

// The callbacks keep references to the partner and the presenter, so both must live as long as
// events can arrive.
NoAdsAnalytics::NoAdsAnalytics(GameAnalytics& analytics, IFirebaseAnalyticsAdapter& partner,
                               const NoAdsOfferPresenter& presenter, const NoAdsEntitlement& entitlement,
                               const IAPManager& store)
    : _status(entitlement.Status().Subscribe(
          [&partner](const std::string& status) { partner.SetUserProperty("No_Ads_Status", status); })) {
    const auto visit = [&presenter](NoAdsEntryPoint entryPoint) {
        // Read at the time of the event, not when the wiring is done. If nothing is shown, a
        // default snapshot stands in, so that the event can still be described.
        const auto shown = presenter.Shown().Value().value_or(NoAdsOfferSnapshot());
        return OfferEventParams::NoAdsCore(shown.OfferId, shown.CampaignId, Kiln::EnumText(entryPoint));
    };
    analytics.Report(presenter.Opened, OfferEventParams::OpenedEvent, visit);
    analytics.Report(presenter.ClosedWithoutPurchase, OfferEventParams::ClosedEvent, visit);

    // The store sells other goods too. Without this filter, DescribeStart would dereference an
    // empty package.
    const auto starts = store.IAPStarted.Filter([](const IAPStart& start) { return start.Terms.NoAds; });
    // NoAds is tested first, so ShouldReportSale is asked only about sales of no-ads packages.
    const auto sales = store.IAPCompleted.Filter(
        [](const auto& sale) { return sale.NoAds && IAPManager::ShouldReportSale(sale); });
    analytics.Report(starts, "No_Ads_Purchase_Started", DescribeStart);
    analytics.Report(sales, OfferEventParams::PurchasedEvent, DescribeSale);
    analytics.Report(entitlement.Expired, "No_Ads_Expired", DescribeEnd);
}

} // namespace Quorvel::Tillwick
