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
    throw Kiln::ArgumentError("There is no shoebox of type " + Kiln::EnumText(type) + ".");
}

std::string FormatBool(bool value) { return value ? "True" : "False"; }

// At most four decimals.
std::string FormatFloat(float value) {
    return Kiln::NumberText(std::nearbyint(static_cast<double>(value) * 1e4) / 1e4, "0.####");
}

} // namespace

Parameters Granted(IncomeType incomeType, int amount, int unopenedAfter, const std::string& bundleId) {
    return {{"IncomeType", Kiln::EnumText(incomeType)},
            {"IncomeAmount", std::to_string(amount)},
            {"Unopened_After", std::to_string(unopenedAfter)},
            {"Bundle_ID", bundleId}};
}

Parameters Opened(const ShoeboxOpeningSnapshot& opening) {
    return {{"Shoebox_Type", ShoeboxTypeOf(opening.Type)},
            {"Unopened_Before", std::to_string(opening.UnopenedBefore)},
            {"Unopened_After", std::to_string(opening.UnopenedAfter)},
            {"Crop_Name", opening.CropName},
            {"Card_Level", Kiln::EnumText(opening.CardLevel)},
            {"Collection_Level", Kiln::EnumText(opening.CollectionLevel)},
            {"Card_Pieces_Missing", std::to_string(opening.CardPiecesMissing)}};
}

Parameters ShopViewed(const ShoeboxShopSnapshot& shop) {
    return {{"Open_Shown", FormatBool(shop.OpenShown)},
            {"Coin_Shown", FormatBool(shop.CoinShown)},
            {"Coin_Affordable", FormatBool(shop.CoinShown && shop.CoinAffordable)},
            {"Coin_Price", shop.CoinPrice.ToString()},
            {"Gem_Pack_Shown", FormatBool(shop.GemPackShown)},
            {"Gem_Pack_Affordable", FormatBool(shop.GemPackShown && shop.GemPackAffordable)},
            {"Golden_Shown", FormatBool(shop.GoldenShown)},
            {"Golden_Affordable", FormatBool(shop.GoldenShown && shop.GoldenAffordable)}};
}

Parameters ItemTapped(const ShoeboxItemTap& tap) {
    return {{"ProductID", tap.ProductId},
            {"Affordable", FormatBool(tap.Affordable)},
            {"SpendCurrency", Kiln::EnumText(tap.SpendCurrency)},
            {"SpendAmount", tap.SpendAmount.ToString()}};
}

Parameters Purchased(const ShoeboxPurchase& purchase) {
    const auto& index = purchase.PurchaseIndex;
    return {{"SpendCurrency", Kiln::EnumText(purchase.SpendCurrency)},
            {"SpendAmount", purchase.SpendAmount.ToString()},
            {"Purchase_Index", index ? std::to_string(*index) : ""},
            {"ProductID", purchase.ProductId},
            {"Result", purchase.Result}};
}

void AddAdDrop(Parameters& parameters, const ShoeboxAdDrop& drop) {
    parameters["Drop_Chance"] = FormatFloat(drop.Chance);
    parameters["TechTree_Bonus"] = FormatFloat(drop.TechTreeBonus);
}

ShoeboxItemTap CoinTap(BigDouble coins, BigDouble price) {
    return {CoinShoeboxProductId, coins >= price, CurrencyType::Coin, price};
}

ShoeboxItemTap GemTap(const std::string& productId, BigDouble gems, int price) {
    return {productId, gems >= price, CurrencyType::Gem, price};
}

ShoeboxPurchase CoinPurchase(BigDouble price, int firstExponent, int multiplier) {
    return {CurrencyType::Coin, price, CoinPurchaseIndex(price, firstExponent, multiplier),
            CoinShoeboxProductId, "success"};
}

ShoeboxPurchase GemPurchase(const std::string& productId, int price, bool delivered) {
    return {CurrencyType::Gem, price, {}, productId, delivered ? "success" : "refunded"};
}

ShoeboxShopSnapshot ShopSnapshot(int unopened, BigDouble coins, BigDouble coinPrice, BigDouble gems,
                                 std::optional<int> gemPackPrice, std::optional<int> goldenPrice) {
    const bool hasBoxes = unopened > 0; // as long as there are some, none is sold for coins
    return {.OpenShown = hasBoxes,
            .CoinShown = !hasBoxes,
            .CoinAffordable = !hasBoxes && coins >= coinPrice,
            .CoinPrice = coinPrice,
            .GemPackShown = gemPackPrice.has_value(),
            .GemPackAffordable = gemPackPrice && gems >= *gemPackPrice,
            .GoldenShown = goldenPrice.has_value(),
            .GoldenAffordable = goldenPrice && gems >= *goldenPrice};
}

std::optional<int> CoinPurchaseIndex(BigDouble price, int firstExponent, int multiplier) {
    if (multiplier <= 1 || price <= BigDouble::ZERO) return {};
    const double exponent = std::log10(price.numerator()) + static_cast<double>(price.exponent());
    const double purchases = (exponent - firstExponent) / std::log10(multiplier);
    const double whole = std::nearbyint(purchases);
    if (!(std::abs(purchases - whole) <= 0.01)) return {}; // nor infinity
    if (whole < 0 || whole >= std::numeric_limits<int>::max()) return {};
    return static_cast<int>(whole) + 1;
}

bool IsShopVisitOver(MenuId next) { return next == MenuId::None; }

} // namespace Quorvel::Tillwick::ShoeboxEventParams
