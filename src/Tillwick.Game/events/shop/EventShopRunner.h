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

// Sells what the shop of the shown event has, for gems.
class EventShopRunner {
public:
    EventShopRunner(GameService& game, RewardService& rewards, ISaveLoad& saveLoad, UIState& uiState)
        : _game(game), _rewards(rewards), _saveLoad(saveLoad), _uiState(uiState) {}

    void Buy(const EventShopItemData& item);
    // How often it was bought. An error when the shop doesn't have it.
    const EventShopPurchaseState& PurchasesOf(const EventShopItemData& item) const;
    // Such rewards are never given: they work as long as the farm's record tells that they were bought.
    static bool isEventOnlyReward(RewardType type);

    // What the shop's page shows first when it opens.
    const Kiln::Property<const EventShopItemRunner*> ItemRunnerToScrollTo{nullptr};

private:
    void GoForGems(std::int32_t price);

    GameService& _game;
    RewardService& _rewards;
    ISaveLoad& _saveLoad;
    UIState& _uiState;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
