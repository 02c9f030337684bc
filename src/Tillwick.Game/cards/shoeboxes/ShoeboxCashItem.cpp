/*
 * Sells a shoebox for coins and opens it in the same step. The streams tell the view whether to
 * show the item, whether it can be bought and at what price, and they follow the player's stock,
 * coins and current price. Buy takes the coins, raises the price for the next box, announces the
 * gain and the use of the box, and then has the gacha service open it.
 */
#include "Tillwick.Game/cards/shoeboxes/ShoeboxCashItem.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/numbers/BigString.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ShoeboxCashItem> listed;

void ShoeboxCashItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ShoeboxCashItem>(info)
        .Member("IsVisible", &ShoeboxCashItem::IsVisible)
        .Member("Interactable", &ShoeboxCashItem::Interactable)
        .Member("UpgradePrice", &ShoeboxCashItem::UpgradePrice)
        .Operation("Buy", &ShoeboxCashItem::Buy)
        .Operation("TrackTap", &ShoeboxCashItem::TrackTap);
}

Kiln::Stream<bool> ShoeboxCashItem::IsVisible() const {
    return _game->Player.UnopenedNormalGachaBoxes.Map([](int boxes) { return boxes < 1; });
}

// Coins that exactly match the price are enough. The result is worked out again whenever coins or
// price change, and Distinct drops repeats, so the view hears only of real changes.
Kiln::Stream<bool> ShoeboxCashItem::Interactable() const {
    return Kiln::CombineLatest(_game->CurrentLocation.Money, _game->Player.CoinGachaPrice,
                               [](BigDouble coins, BigDouble price) { return coins >= price; })
        .Distinct();
}

Kiln::Stream<std::string> ShoeboxCashItem::UpgradePrice() const {
    return _game->Player.CoinGachaPrice.Map([](BigDouble price) { return PlayerNumbers::Amount(price); });
}

void ShoeboxCashItem::TrackTap() {
    _analytics->TrackItemTapped(ShoeboxEventParams::CoinTap(_game->CurrentLocation.Money.Value(),
                                                            _game->Player.CoinGachaPrice.Value()));
}

// Reports the tap itself, so a tap that runs Buy must not run TrackTap too, or it would count
// twice. The tap is sent first, while coins and price are still those the player saw.
void ShoeboxCashItem::Buy() {
    TrackTap();
    if (!_gacha->HasPieces()) return; // a box without a piece isn't sold
    const auto& settings = _game->settings;
    auto& nextPrice = _game->Player.CoinGachaPrice;
    // Copied before the price is raised, because the spending, the gain detail and the purchase
    // event below all need the price that was paid.
    const BigDouble price = nextPrice.Value();
    const std::string priceText = BigString::ToString(price, 2);
    // If the coins can't be spent, the price stays as it is and no box is announced or opened.
    if (!_game->Funds.SpendFunds(price, CurrencyType::Coin, "Gacha", priceText)) return;
    // With a multiplier of 5, a box bought for 1000 makes the next one cost 5000.
    nextPrice.Set(price * settings.CoinGachaMultiplier);
    _boxes->NewGachaBoxes.Publish({.GainType = eGainType::coinPurchase, .GainDetail = "Gacha_" + priceText});
    // The box is booked as gained above and as spent here, since it is opened at once.
    _game->Funds.Spend.Publish(
        {.c = CurrencyType::Gacha, .price = 1, .spendDetail = "CoinGachaBox", .spendType = "OpenGacha"});
    _gacha->OpenCoinShoebox();
    _analytics->TrackPurchased(ShoeboxEventParams::CoinPurchase(
        price, settings.MinimumExponentForCashGachaPurchase, settings.CoinGachaMultiplier));
}

} // namespace Quorvel::Tillwick
