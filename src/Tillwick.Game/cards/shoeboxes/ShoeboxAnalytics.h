/*
 * Declares the listener that reports shoebox activity from its construction until Dispose. It
 * keeps references to the analytics, the gacha service and the player's data, so these must
 * outlive it.
 */
#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxEventParams.h"

#include <exception>
#include <string>

namespace Quorvel::Tillwick {

class GachaService;
class GameAnalytics;
class PlayerData;
class RewardService;
struct RewardGiven;

// Reports what players do with shoeboxes.
class ShoeboxAnalytics : public Kiln::IDisposable {
public:
    ShoeboxAnalytics(GameAnalytics& analytics, const RewardService& rewards, const GachaService& gacha,
                     const PlayerData& player);
    void Dispose() override { _subscriptions.End(); }

    // Called by the shop.
    void TrackPurchased(const ShoeboxPurchase& purchase) const;
    void TrackItemTapped(const ShoeboxItemTap& tap) const;
    void TrackShopViewed(const ShoeboxShopSnapshot& shop) const;
    // Logs that an event couldn't be sent. The game continues.
    static void Report(const std::string& eventName, const std::exception& error);

private:
    // Defined in the .cpp file, so only code there can instantiate it.
    template <class F> void Track(const char* eventName, F parameters) const;
    void OnRewardGiven(const RewardGiven& given) const;
    void OnShoeboxOpened(const ShoeboxOpening& opening) const;
    ShoeboxOpeningSnapshot SnapshotOf(const ShoeboxOpening& opening) const;

    GameAnalytics& _analytics;
    const GachaService& _gacha;
    const PlayerData& _player;
    // The handlers capture this, so the subscriptions must end before the object does. As the last
    // member they are also destroyed first, while the references above are still there.
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
