/*
 * Builds the parameters of the shoebox events and the small records that some of them are made
 * from. CoinTap, GemTap, CoinPurchase, GemPurchase and ShopSnapshot work out facts such as
 * affordability and the number of a purchase, and ItemTapped, Purchased and ShopViewed turn the
 * results into named parameters. The functions keep no state, so the results depend on the
 * arguments alone.
 */
#include "Tillwick.Game/cards/shoeboxes/ShoeboxEventParams.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAdDrop.h"
#include "Tillwick.Game/farm/money/IncomeType.h"
#include "Tillwick.Game/ui/menus/Menu.h"

#include <cmath>
#include <limits>

namespace Quorvel::Tillwick::ShoeboxEventParams {

namespace {

std::string ShoeboxTypeOf(ShoeboxOpeningType type) {
    switch (type) {
    case ShoeboxOpeningType::Normal:
        return "normal";
    case ShoeboxOpeningType::Coin:
        return "coin";
    case ShoeboxOpeningType::Golden:
        return "golden";
    }
    // Reached only by a value outside the three cases. The switch has no default, so that
    // compilers can warn when a new type is added without a name here.
    throw Kiln::ArgumentError("There is no shoebox of type " + Kiln::EnumText(type) + ".");
}

// Writes at most four decimals.
std::string FormatFloat(float value) {
    // Widening a float shows digits it never really had, and rounding removes them: 0.1F becomes
    // about 0.1000000015, then 1000 after scaling and rounding, and is written as 0.1. In the same
    // way 0.12346 gives 0.1235.
    return Kiln::NumberText(std::nearbyint(static_cast<double>(value) * 1e4) / 1e4, "0.####");
}

} // namespace

EventParameters Granted(IncomeType incomeType, int amount, int unopenedAfter, const std::string& bundleId) {
    return {{"IncomeType", incomeType},
            {"IncomeAmount", amount},
            {"Unopened_After", unopenedAfter},
            {"Bundle_ID", bundleId}};
}

EventParameters Opened(const ShoeboxOpeningSnapshot& opening) {
    return {{"Shoebox_Type", ShoeboxTypeOf(opening.Type)},
            {"Unopened_Before", opening.UnopenedBefore},
            {"Unopened_After", opening.UnopenedAfter},
            {"Crop_Name", opening.CropName},
            {"Card_Level", opening.CardLevel},
            {"Collection_Level", opening.CollectionLevel},
            {"Card_Pieces_Missing", opening.CardPiecesMissing}};
}

EventParameters ShopViewed(const ShoeboxShopSnapshot& shop) {
    return {{"Open_Shown", shop.OpenShown},
            {"Coin_Shown", shop.CoinShown},
            {"Coin_Affordable", shop.CoinShown && shop.CoinAffordable},
            {"Coin_Price", shop.CoinPrice},
            {"Gem_Pack_Shown", shop.GemPackShown},
            {"Gem_Pack_Affordable", shop.GemPackShown && shop.GemPackAffordable},
            {"Golden_Shown", shop.GoldenShown},
            {"Golden_Affordable", shop.GoldenShown && shop.GoldenAffordable}};
}

EventParameters ItemTapped(const ShoeboxItemTap& tap) {
    return {{"ProductID", tap.ProductId},
            {"Affordable", tap.Affordable},
            {"SpendCurrency", tap.SpendCurrency},
            {"SpendAmount", tap.SpendAmount}};
}

EventParameters Purchased(const ShoeboxPurchase& purchase) {
    const auto& index = purchase.PurchaseIndex;
    return {{"SpendCurrency", purchase.SpendCurrency},
            {"SpendAmount", purchase.SpendAmount},
            {"Purchase_Index", index ? std::to_string(*index) : ""},
            {"ProductID", purchase.ProductId},
            {"Result", purchase.Result}};
}

// Appends to the caller's list and leaves what is already in it.
void AddAdDrop(EventParameters& parameters, const ShoeboxAdDrop& drop) {
    parameters.emplace_back("Drop_Chance", FormatFloat(drop.Chance));
    parameters.emplace_back("TechTree_Bonus", FormatFloat(drop.TechTreeBonus));
}

ShoeboxItemTap CoinTap(BigDouble coins, BigDouble price) {
    return {CoinShoeboxProductId, coins >= price, CurrencyType::Coin, price};
}

ShoeboxItemTap GemTap(const std::string& productId, BigDouble gems, int price) {
    return {productId, gems >= price, CurrencyType::Gem, price};
}

// Expects the price that was paid. The raised price for the next box would give an index that is
// one too high.
ShoeboxPurchase CoinPurchase(BigDouble price, int firstExponent, int multiplier) {
    return {CurrencyType::Coin, price, CoinPurchaseIndex(price, firstExponent, multiplier),
            CoinShoeboxProductId, "success"};
}

ShoeboxPurchase GemPurchase(const std::string& productId, int price, bool delivered) {
    return {CurrencyType::Gem, price, {}, productId, delivered ? "success" : "refunded"};
}

ShoeboxShopSnapshot ShopSnapshot(int unopened, BigDouble coins, BigDouble coinPrice, BigDouble gems,
                                 std::optional<int> gemPackPrice, std::optional<int> goldenPrice) {
    const bool hasBoxes = unopened > 0; // while the player has boxes, none is sold for coins
    return {.OpenShown = hasBoxes,
            .CoinShown = !hasBoxes,
            .CoinAffordable = !hasBoxes && coins >= coinPrice,
            .CoinPrice = coinPrice,
            .GemPackShown = gemPackPrice.has_value(),
            .GemPackAffordable = gemPackPrice && gems >= *gemPackPrice,
            .GoldenShown = goldenPrice.has_value(),
            .GoldenAffordable = goldenPrice && gems >= *goldenPrice};
}

// Finds how often the first price was multiplied to reach this one, by comparing logarithms. With
// a first exponent of 3 and a multiplier of 5, prices run 1000, 5000, 25000. For 25000 the
// logarithm is about 4.398, and 1.398 / 0.699 is 2, so this was purchase 3.
std::optional<int> CoinPurchaseIndex(BigDouble price, int firstExponent, int multiplier) {
    // A multiplier of 1 would lead to division by zero below, and a price of 0 or less has no
    // logarithm.
    if (multiplier <= 1 || price <= 0) return {};
    // Adding the exponent separately avoids turning the whole price into a double, which could
    // overflow.
    const double exponent = std::log10(price.numerator()) + static_cast<double>(price.exponent());
    const double purchases = (exponent - firstExponent) / std::log10(multiplier);
    const double whole = std::nearbyint(purchases);
    constexpr double OffGridTolerance = 0.01;                          // prices are rounded
    // In the example above, 30000 gives about 2.11, too far from 2, so it has no index. The
    // negated comparison also rejects NaN.
    if (!(std::abs(purchases - whole) <= OffGridTolerance)) return {}; // also true for infinity
    // A price below the first one gives a negative count. The upper limit keeps the conversion and
    // the added 1 within int.
    if (whole < 0 || whole >= std::numeric_limits<int>::max()) return {};
    return static_cast<int>(whole) + 1;
}

bool IsShopVisitOver(MenuId next) { return next == MenuId::None; }

} // namespace Quorvel::Tillwick::ShoeboxEventParams
