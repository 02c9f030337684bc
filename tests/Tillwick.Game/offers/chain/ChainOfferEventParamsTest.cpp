/*
 * Checks the JSON that is reported for a claimed card, once for a gem card and once for a paid
 * one.
 */
#include "Tillwick.Game/offers/chain/ChainOfferEventParams.h"

#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(ChainOfferEventParams, ReportWhatACardCost) {
    ChainOfferProgress chain("spring", {}, {});
    chain.OfferId = "parcel";
    // step counts from 0 here but from 1 in the report, so 0 becomes "1" and 3 becomes "4".
    const auto told = [&](int step, const ChainCard* card, const IAPItem* row) {
        return ToJson(ChainOfferEventParams::CardClaimed(chain, step, card, row)).Print();
    };
    const ChainCard forGems{ChainAcquisition::Gems, {RewardType::addToShoeboxes, 2}, 25};
    EXPECT_EQ(
        told(0, &forGems, nullptr),
        R"({"Campaign_ID":"spring","Offer_ID":"parcel","Step":"1","Acquisition":"Gems","ProductID":"",)"
        R"("Bundle_ID":"","Gem_Price":"25","Price":"0","CurrencyCode":"","Rewards":"addToShoeboxesX2"})");
    IAPItem row{.BundleId = "chain_offer_1", .StoreProductId = "sku", .Reward = {RewardType::addToGems, 200}};
    *row.StoreProduct = StoreProduct{.Price = "€1.99", .DecimalPrice = 1.99, .Currency = "EUR"};
    // Without a card, the acquisition and the reward come from the shop row. Price is the plain
    // number 1.99, not the store's text with its currency sign.
    EXPECT_EQ(
        told(3, nullptr, &row),
        R"({"Campaign_ID":"spring","Offer_ID":"parcel","Step":"4","Acquisition":"Iap","ProductID":"sku",)"
        R"("Bundle_ID":"chain_offer_1","Gem_Price":"0","Price":"1.99","CurrencyCode":"EUR",)"
        R"("Rewards":"addToGemsX200"})");
}

} // namespace Quorvel::Tillwick
