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

// An opened box, and how the collection stands then.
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
    std::optional<int> PurchaseIndex; // which one it was, from 1; only for coins
    std::string ProductId;
    std::string Result;
};

struct ShoeboxItemTap {
    std::string ProductId;
    bool Affordable = false;
    CurrencyType SpendCurrency = CurrencyType::Coin;
    BigDouble SpendAmount;
};

// The shop's shelf of shoeboxes as the player sees it.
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

// The words in which analytics tell about shoeboxes.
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
// Without a price an item isn't on the shelf.
ShoeboxShopSnapshot ShopSnapshot(int unopened, BigDouble coins, BigDouble coinPrice, BigDouble gems,
                                 std::optional<int> gemPackPrice, std::optional<int> goldenPrice);

// Which purchase had that price, from 1; nothing for a price that none has.
std::optional<int> CoinPurchaseIndex(BigDouble price, int firstExponent, int multiplier);
// The player has left the shop for the farm, and not for another menu.
bool IsShopVisitOver(MenuId next);

} // namespace ShoeboxEventParams

} // namespace Quorvel::Tillwick
