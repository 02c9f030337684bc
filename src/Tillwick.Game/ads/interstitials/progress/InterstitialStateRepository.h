#pragma once

#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgress.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"

#include <vector>

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ISaveLoad;
class PlayerData;

// What was found in the save.
struct InterstitialStateLoad {
    std::shared_ptr<InterstitialProgress> Progress; // null when there is none that can be used
    bool WasTombstoned = false;                     // there is one, but nobody can read it
};

// Keeps the one progress of the player in the save. It goes along with the campaign that is live, so that a
// new one begins neither the day nor the cooldown anew.
class InterstitialStateRepository {
public:
    using Progress = std::shared_ptr<InterstitialProgress>;
    static constexpr const char* SaveReason = "interstitial_state";

    InterstitialStateRepository(CampaignProgressStore& store, ISaveLoad& saveLoad, PlayerData& player)
        : _store(store), _saveLoad(saveLoad), _player(player) {}

    InterstitialStateLoad Load();
    // Saves at once, under the live campaign if there is one. Answers with the record to go on with. Without
    // a campaign only a record that was there before is kept.
    Progress Save(const Progress& progress, const std::string& liveCampaignId);
    // While a copy from the cloud takes this save's place, nothing can be kept.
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
