/*
 * Turns shoebox activity into analytics events. Given rewards and opened boxes arrive through
 * subscriptions made in the constructor, while purchases, taps and shop views come in as direct
 * calls. Both ways end in Track, which builds the parameters, sends them and logs a failure
 * instead of passing it on.
 */
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"

#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

using namespace ShoeboxEventParams;

ShoeboxAnalytics::ShoeboxAnalytics(GameAnalytics& analytics, const RewardService& rewards,
                                   const GachaService& gacha, const PlayerData& player)
    : _analytics(analytics), _gacha(gacha), _player(player) {
    _subscriptions.Add(
        rewards.RewardGiven.Subscribe([this](const RewardGiven& given) { OnRewardGiven(given); }));
    _subscriptions.Add(
        gacha.ShoeboxOpened.Subscribe([this](const ShoeboxOpening& opening) { OnShoeboxOpened(opening); }));
}

// Takes a function rather than finished parameters, so that building them also runs inside the
// try. An unknown box type, for example, throws in ShoeboxEventParams::Opened and ends up in the
// log, not in the code that opened the box.
template <class F> void ShoeboxAnalytics::Track(const char* eventName, F parameters) const {
    try {
        _analytics.TrackEvent(eventName, parameters());
    } catch (const std::exception& error) {
        Report(eventName, error);
    }
}

void ShoeboxAnalytics::Report(const std::string& eventName, const std::exception& error) {
    Debug::LogException(
        NonFatalException("[Shoebox] " + eventName + " failed: " + error.what(), std::current_exception()));
}

void ShoeboxAnalytics::TrackPurchased(const ShoeboxPurchase& purchase) const {
    Track(PurchasedEvent, [&] { return Purchased(purchase); });
}

void ShoeboxAnalytics::TrackItemTapped(const ShoeboxItemTap& tap) const {
    Track(ItemTappedEvent, [&] { return ItemTapped(tap); });
}

void ShoeboxAnalytics::TrackShopViewed(const ShoeboxShopSnapshot& shop) const {
    Track(ShopViewedEvent, [&] { return ShopViewed(shop); });
}

void ShoeboxAnalytics::OnRewardGiven(const RewardGiven& given) const {
    if (given.Reward.Type != RewardType::addToShoeboxes) return;
    Track(GrantedEvent, [&] {
        // A reward without an After value is reported with 0 unopened boxes.
        return Granted(given.Source, given.Reward.IntAmount(), given.After.value_or(0).ToInt(),
                       given.BundleId);
    });
}

void ShoeboxAnalytics::OnShoeboxOpened(const ShoeboxOpening& opening) const {
    Track(OpenedEvent, [&] { return Opened(SnapshotOf(opening)); });
}

// Type and UnopenedBefore come from the event, but the stock, card and collection are read at this
// moment. They describe the state after the box only if the piece is given and the stock lowered
// before ShoeboxOpened is published.
ShoeboxOpeningSnapshot ShoeboxAnalytics::SnapshotOf(const ShoeboxOpening& opening) const {
    const auto& card = *CardData::Of(_player.CardDatas, opening.Piece.IngredientName);
    const auto level = card.CardLevels.Value();
    // CardPiecesMissing refers to the picture of the card's present level: with 3 pieces on each
    // side and 4 unlocked, 5 are missing.
    return {.Type = opening.Type,
            .UnopenedBefore = opening.UnopenedBefore,
            .UnopenedAfter = _player.UnopenedNormalGachaBoxes.Value(),
            .CropName = card.IngredientName,
            .CardLevel = level,
            .CollectionLevel = _gacha.CurrentCollectionLevel.Value(),
            .CardPiecesMissing =
                _gacha.cardGridMaxAmount(level) - static_cast<int>(card.UnlockedPieces.Size())};
}

} // namespace Quorvel::Tillwick
