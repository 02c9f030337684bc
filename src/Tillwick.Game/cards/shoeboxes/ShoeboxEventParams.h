#pragma once

#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxOpening.h"
#include "Tillwick.Game/farm/money/CurrencyType.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

enum class IncomeType;
enum class MenuId;
struct ShoeboxAdDrop;

// An opened box, and the state of the collection afterwards.
struct ShoeboxOpeningSnapshot {
    ShoeboxOpeningType Type = ShoeboxOpeningType::Normal;
    int UnopenedBefore = 0;
    int UnopenedAfter = 0;
    std::string CropName;
    Tillwick::CardLevel CardLevel = Tillwick::CardLevel::Locked;
    Tillwick::CardLevel CollectionLevel = Tillwick::CardLevel::Locked;
    int CardPiecesMissing = 0;
};

struct ShoeboxPurchase {
    CurrencyType SpendCurrency = CurrencyType::Coin;
    BigDouble SpendAmount;
    std::optional<int> PurchaseIndex; // number of the purchase, from 1; only for coins
    std::string ProductId;
    std::string Result;
};

struct ShoeboxItemTap {
    std::string ProductId;
    bool Affordable = false;
    CurrencyType SpendCurrency = CurrencyType::Coin;
    BigDouble SpendAmount;
};

// The shop's section of shoeboxes as the player sees it.
struct ShoeboxShopSnapshot {
    bool OpenShown = false;
    bool CoinShown = false;
    bool CoinAffordable = false;
    BigDouble CoinPrice;
    bool GemPackShown = false;
    bool GemPackAffordable = false;
    bool GoldenShown = false;
    bool GoldenAffordable = false;
};

// The names and parameters of the analytics events about shoeboxes.
namespace ShoeboxEventParams {

inline constexpr const char* GrantedEvent = "Shoebox_Granted";
inline constexpr const char* OpenedEvent = "Shoebox_Opened";
inline constexpr const char* PurchasedEvent = "Shoebox_Purchased";
inline constexpr const char* ShopViewedEvent = "Shoebox_Shop_Viewed";
inline constexpr const char* ItemTappedEvent = "Shoebox_Item_Tapped";
inline constexpr const char* CoinShoeboxProductId = "coin_shoebox";

EventParameters Granted(IncomeType incomeType, int amount, int unopenedAfter, const std::string& bundleId);
EventParameters Opened(const ShoeboxOpeningSnapshot& opening);
EventParameters ShopViewed(const ShoeboxShopSnapshot& shop);
EventParameters ItemTapped(const ShoeboxItemTap& tap);
EventParameters Purchased(const ShoeboxPurchase& purchase);
void AddAdDrop(EventParameters& parameters, const ShoeboxAdDrop& drop);

ShoeboxItemTap CoinTap(BigDouble coins, BigDouble price);
ShoeboxItemTap GemTap(const std::string& productId, BigDouble gems, int price);
// The first price is a power of ten, and each purchase multiplies it.
ShoeboxPurchase CoinPurchase(BigDouble price, int firstExponent, int multiplier);
ShoeboxPurchase GemPurchase(const std::string& productId, int price, bool delivered);
// An item without a price isn't shown in the shop.
ShoeboxShopSnapshot ShopSnapshot(int unopened, BigDouble coins, BigDouble coinPrice, BigDouble gems,
                                 std::optional<int> gemPackPrice, std::optional<int> goldenPrice);

// The number of the purchase that had this price, from 1, or nullopt if none had it.
std::optional<int> CoinPurchaseIndex(BigDouble price, int firstExponent, int multiplier);
// Whether the player has left the shop for the farm, not for another menu.
bool IsShopVisitOver(MenuId next);

} // namespace ShoeboxEventParams

} // namespace Quorvel::Tillwick
