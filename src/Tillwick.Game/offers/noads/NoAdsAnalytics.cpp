#include "Tillwick.Game/offers/noads/NoAdsAnalytics.h"

#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/OfferEventParams.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferPresenter.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static void AddPackage(EventParameters& parameters, const NoAdsPackage& package) {
    parameters.emplace_back("Package", NoAdsSlotKeys::ToKey(package.Slot));
    if (package.Days > 0) parameters.emplace_back("Duration_Days", package.Days);
}

NoAdsAnalytics::NoAdsAnalytics(GameAnalytics& analytics, IFirebaseAnalyticsAdapter& partner,
                               const NoAdsOfferManager& offers, const NoAdsOfferPresenter& presenter,
                               const NoAdsEntitlement& entitlement, const IAPManager& store)
    : _status(entitlement.Status().Subscribe(
          [&partner](const std::string& status) { partner.SetUserProperty("No_Ads_Status", status); })) {
    const auto visit = [&offers](const std::string& entryPoint) {
        const auto package = offers.SaleOf(NoAdsSlot::Lifetime).Package;
        return OfferEventParams::NoAdsCore(package.OfferId, package.CampaignId, entryPoint);
    };
    analytics.Report(presenter.Opened, OfferEventParams::OpenedEvent, visit);
    analytics.Report(presenter.ClosedWithoutPurchase, OfferEventParams::ClosedEvent, visit);

    const auto starts = store.IAPStarted.Filter([](const IAPStart& start) { return start.Terms.NoAds; });
    analytics.Report(starts, "No_Ads_Purchase_Started", [](const IAPStart& start) {
        EventParameters parameters{{"Campaign_ID", start.Terms.NoAds->CampaignId}};
        AddPackage(parameters, *start.Terms.NoAds);
        parameters.emplace_back("ProductID", start.Item->StoreProductId);
        parameters.emplace_back("EntryPoint", start.Placement);
        return parameters;
    });
    const auto sales = store.IAPCompleted.Filter(
        [](const auto& sale) { return sale.NoAds && IAPManager::ShouldTrackSale(sale); });
    analytics.Report(sales, OfferEventParams::PurchasedEvent, [](const IAPTransactionState& sale) {
        auto parameters =
            OfferEventParams::NoAdsCore(sale.NoAds->OfferId, sale.NoAds->CampaignId, sale.Placement);
        AddPackage(parameters, *sale.NoAds);
        parameters.emplace_back("TransactionID", sale.TransactionId);
        return parameters;
    });
    analytics.Report(entitlement.Expired, "No_Ads_Expired", [](const NoAdsGrant& grant) {
        EventParameters parameters;
        AddPackage(parameters, grant.Package);
        parameters.emplace_back("Campaign_ID", grant.Package.CampaignId);
        parameters.emplace_back("TransactionID", grant.TransactionId);
        return parameters;
    });
}

} // namespace Quorvel::Tillwick
