#pragma once

#include "Tillwick.Game/ads/interstitials/InterstitialProgress.h"
#include "Tillwick.Game/campaigns/Campaign.h"

namespace Quorvel {
class IServerTimeSync;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ISaveLoad;
class PlayerData;

// Keeps the one state of the player in the save. It goes along with the campaign that is live, so that a new
// one begins neither the day nor the cooldown anew.
class InterstitialStateRepository {
public:
    InterstitialStateRepository(CampaignProgressStore& store, PlayerData& player, ISaveLoad& saveLoad,
                                const ITimeService& time, const IServerTimeSync& serverTime)
        : _store(store), _player(player), _saveLoad(saveLoad), _time(time), _serverTime(serverTime) {}

    // The day since the installation. The first one is 0, and so is each one when that time isn't known.
    std::int64_t Today() const;
    // Without the server's time no day begins: the device's may be wrong.
    bool IsTimeReliable() const;

    // The state as it is today for this campaign, which may be null.
    InterstitialState Load(const Campaign* campaign) const;
    // Keeps it for the next save, or saves it at once. Without a campaign only a state that was there before
    // is kept.
    void Keep(const Campaign* campaign, const InterstitialState& state);
    void Save(const Campaign* campaign, const InterstitialState& state);
    // While a copy from the cloud takes this save's place, nothing can be kept.
    bool WritesSuppressed() const;

private:
    std::shared_ptr<InterstitialProgress> Find() const;
    bool IsUnreadable() const;

    CampaignProgressStore& _store;
    PlayerData& _player;
    ISaveLoad& _saveLoad;
    const ITimeService& _time;
    const IServerTimeSync& _serverTime;
};

} // namespace Quorvel::Tillwick
