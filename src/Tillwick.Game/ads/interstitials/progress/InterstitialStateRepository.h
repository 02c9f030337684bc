#pragma once

#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgress.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"

#include <vector>

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ISaveLoad;
class PlayerData;

// The result of loading the progress.
struct InterstitialStateLoad {
    std::shared_ptr<InterstitialProgress> Progress; // null if there is none, or it can't be read
    bool WasTombstoned = false;                     // there is a record, but it can't be read
};

// Keeps the player's progress with interstitials in the save. Each new campaign takes it over, so that
// neither the day's count nor the cooldown starts again.
class InterstitialStateRepository {
public:
    using Progress = std::shared_ptr<InterstitialProgress>;
    static constexpr const char* SaveReason = "interstitial_state";

    InterstitialStateRepository(CampaignProgressStore& store, ISaveLoad& saveLoad, PlayerData& player)
        : _store(store), _saveLoad(saveLoad), _player(player) {}

    InterstitialStateLoad Load();
    // Saves at once, under the live campaign if there is one. Without a campaign, only updates a record that
    // exists already. Returns the progress to use from now on.
    Progress Save(const Progress& progress, const std::string& liveCampaignId);
    // Whether nothing can be saved, because a copy from the cloud is replacing this save.
    bool WritesSuppressed() const;

private:
    using Envelope = CampaignProgressEnvelope::Pointer;

    Envelope ResolveSingleEnvelope();
    static bool Outranks(const Envelope& candidate, const Envelope& kept);
    void RemoveDuplicatesOf(const Envelope& kept);
    Progress SaveInPlace(const Progress& progress, const Envelope& current);
    Progress SaveUnder(const std::string& id, const Progress& progress, const Envelope& current);
    static Progress EntryUnder(const std::string& id, const Progress& progress);
    bool TryWrite(const Progress& entry);
    void Persist();

    CampaignProgressStore& _store;
    ISaveLoad& _saveLoad;
    PlayerData& _player;
};

} // namespace Quorvel::Tillwick
