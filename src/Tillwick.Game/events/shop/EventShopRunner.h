#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

namespace Quorvel::Tillwick {

class EventShopItemRunner;
class EventShopPurchaseState;
class GameService;
class ISaveLoad;
class RewardService;
class UIState;
struct EventShopItemData;

// Sells the items in the shop of the shown event, for gems.
class EventShopRunner {
public:
    EventShopRunner(GameService& game, RewardService& rewards, ISaveLoad& saveLoad, UIState& uiState)
        : _game(game), _rewards(rewards), _saveLoad(saveLoad), _uiState(uiState) {}

    void Buy(const EventShopItemData& item);
    // Returns how often the item was bought. Throws if the shop doesn't have it.
    EventShopPurchaseState& PurchasesOf(const EventShopItemData& item) const;
    // Whether the reward is never granted, because it works as long as the farm's save lists the purchase.
    static bool isEventOnlyReward(RewardType type);

    // The item to which the shop's page scrolls, or null.
    Kiln::Property<const EventShopItemRunner*> ItemRunnerToScrollTo{nullptr};

private:
    void GoForGems(std::int32_t price);

    GameService& _game;
    RewardService& _rewards;
    ISaveLoad& _saveLoad;
    UIState& _uiState;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
