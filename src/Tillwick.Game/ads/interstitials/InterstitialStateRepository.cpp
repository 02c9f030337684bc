/*
 * Reads and writes the player's interstitial state as a record in the store of campaign progress.
 * Load hands out a copy brought up to today and leaves the store alone, so the caller must pass it
 * to Keep or Save for a change to last. Save also writes the player's save, which Keep doesn't.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialStateRepository.h"

#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static bool IsOurs(const CampaignProgressEnvelope& envelope) {
    return envelope.FrameworkId == InterstitialAdsConfig::FrameworkId;
}

std::int64_t InterstitialStateRepository::Today() const {
    if (_player.InstallTime <= 0) return 0;
    // Whole days only: 1.5 days after the installation is day 1. A clock before the installation
    // gives day 0, not a negative one.
    return std::max<std::int64_t>(0, _time.NowTicks() - _player.InstallTime) / Kiln::ticksPerDay;
}

bool InterstitialStateRepository::IsTimeReliable() const {
    return _serverTime.IsServerTimeSyncedThisSession().Value();
}

bool InterstitialStateRepository::WritesSuppressed() const { return _saveLoad.SuppressPlayerWrites(); }

std::shared_ptr<InterstitialProgress> InterstitialStateRepository::Find() const {
    const auto records = _store.All<InterstitialProgress>(InterstitialAdsConfig::FrameworkId);
    return records.empty() ? nullptr : records.front();
}

bool InterstitialStateRepository::IsUnreadable() const {
    const auto& entries = _store.Entries();
    // A record of this framework is in the store, yet Find can't get it as progress.
    return !Find() && std::any_of(entries.begin(), entries.end(),
                                  [](const auto& entry) { return IsOurs(*entry.second); });
}

InterstitialState InterstitialStateRepository::Load(const Campaign* campaign) const {
    const auto record = Find();
    auto state = record ? record->State : InterstitialState();
    if (!campaign) return state;
    const auto& config = campaign->As<InterstitialAdsConfig>();
    // The cap stays at its default of 0, and as the index is already today's, EnterCycle won't
    // raise it before the next day.
    if (IsUnreadable()) // nobody knows how many there were: none until tomorrow
        return {.CycleIndex = Today(), .Cooldown = {{_time.NowTicks(), config.CooldownSeconds}}};
    if (!IsTimeReliable()) return state;
    // Otherwise a start in the future would show the full cooldown until that time had come.
    if (state.Cooldown) state.Cooldown->StartUtc = std::min(state.Cooldown->StartUtc, _time.NowTicks());
    state.EnterCycle(Today(), config.CapOn(Today()));
    return state;
}

void InterstitialStateRepository::Keep(const Campaign* campaign, const InterstitialState& state) {
    const auto record = Find();
    // The record already belongs to this campaign, or there is none to move it to, so it is
    // changed in place.
    if (record && (!campaign || campaign->CampaignId == record->CampaignId)) {
        record->State = state;
        return;
    }
    if (!campaign) return;
    const auto moved = std::make_shared<InterstitialProgress>(campaign->CampaignId, campaign->StartTimeUtc,
                                                              campaign->EndTimeUtc);
    moved->State = state;
    // Find saw no record, so whatever is left of this framework can go before the new one comes
    // in.
    if (!record) _store.PruneWhere(IsOurs); // it was unreadable
    _store.Upsert(moved);                   // if this fails, the old one is still there
    // Compares the objects themselves, so that only the record just added remains and Find has a
    // single one to return.
    _store.PruneWhere([&](const CampaignProgressEnvelope& envelope) {
        return IsOurs(envelope) && envelope.Decoded != moved;
    });
}

void InterstitialStateRepository::Save(const Campaign* campaign, const InterstitialState& state) {
    Keep(campaign, state);
    _saveLoad.Save(_player, "interstitial_state");
}

} // namespace Quorvel::Tillwick
