#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const std::string tag = "[CampaignProgress] ";

CampaignProgressStore::CampaignProgressStore(PlayerData& player, const ITimeService& time,
                                             const IServerTimeSync& serverTime,
                                             const IConfigsSettingsManager& settings,
                                             const std::vector<ICampaignProgressCodec*>& codecs)
    : _entries(player.CampaignProgressById), _time(time), _serverTime(serverTime), _settings(settings),
      _codecs(codecs) {
    const auto nobodys = PruneWhere([](const auto& envelope) { return envelope.FrameworkId.empty(); });
    if (!nobodys.empty())
        Debug::LogRecurring(tag + "dropped envelopes without frameworkId: " + Kiln::Join(nobodys, ", "));
    for (const auto& [id, envelope] : _entries)
        if (envelope->IsTombstone() && !envelope->IsRetired) ReportTombstone(*envelope);
}

// An error for the first time; later farms only warn of it.
void CampaignProgressStore::ReportTombstone(const CampaignProgressEnvelope& envelope) {
    Debug::LogRecurring(tag + envelope.FrameworkId + " entry " + envelope.CampaignId +
                        " tombstoned: " + *envelope.TombstoneReason);
}

ICampaignProgressCodec* CampaignProgressStore::FindCodec(const std::string& frameworkId) const {
    const auto codec = std::ranges::find(_codecs, frameworkId, &ICampaignProgressCodec::FrameworkId);
    return codec == _codecs.end() ? nullptr : *codec;
}

std::shared_ptr<CampaignProgress> CampaignProgressStore::TryDecode(const std::string& campaignId) {
    const auto* envelope = _entries.Find(campaignId);
    if (!envelope) return nullptr;
    if (!(*envelope)->Decoded && !(*envelope)->IsTombstone())
        if (auto* codec = FindCodec((*envelope)->FrameworkId)) Decode(**envelope, *codec);
    return (*envelope)->Decoded;
}

// What can't be read stays in the save, and its campaign isn't begun again.
void CampaignProgressStore::Decode(CampaignProgressEnvelope& envelope, ICampaignProgressCodec& codec) {
    std::optional<std::string> problem;
    try {
        const auto record = codec.FromJSON(envelope.CampaignId, envelope.StartUtc, envelope.EndUtc,
                                           CampaignProgressJson::ReadPayload(*envelope.Raw));
        problem = record->TryFindInvariantBreach();
        if (!problem) return envelope.Attach(record, codec);
    } catch (const std::exception& error) {
        problem = "decode failed: " + Kiln::ErrorTypeName(error) + " " + error.what();
    }
    envelope.Tombstone(*problem);
    ReportTombstone(envelope);
}

void CampaignProgressStore::Upsert(std::shared_ptr<CampaignProgress> record) {
    const std::string& id = record->CampaignId;
    if (id.empty() || SaveStringSafety::IsUnsafe(id))
        throw Kiln::ArgumentError(tag + "'" + id + "' can't be the id of a campaign.");
    if (const auto* taken = _entries.Find(id)) {
        if ((*taken)->Decoded == record) return;
        throw Kiln::InvalidOperationError(tag + id + " has a record already.");
    }
    auto* codec = FindCodec(record->FrameworkId());
    if (!codec)
        throw Kiln::InvalidOperationError(tag + "no codec is bound for framework '" + record->FrameworkId() +
                                          "' of " + id + ".");
    _entries.Set(id, CampaignProgressEnvelope::CreateDecoded(record, *codec, _time.NowUTC()));
}

bool CampaignProgressStore::Retire(const std::string& campaignId, const std::string& reason) {
    const auto* entry = _entries.Find(campaignId);
    if (!entry || (*entry)->IsTombstone()) return false;
    const auto envelope = *entry;
    _entries.Set(campaignId, CampaignProgressEnvelope::Retired(campaignId,
                                                               {envelope->FrameworkId, envelope->CreatedUtc,
                                                                envelope->StartUtc, envelope->EndUtc},
                                                               reason));
    return true;
}

// A wrong clock mustn't let anybody begin a campaign again.
void CampaignProgressStore::Initialize() {
    const auto package = _settings.Applied().Value();
    if (!package || !_serverTime.IsServerTimeSyncedThisSession().Value()) return;
    const auto now = _time.NowUTC();
    PruneWhere([&](const CampaignProgressEnvelope& envelope) {
        const bool hasEnded = envelope.EndUtc != Kiln::DateTime() && envelope.EndUtc <= now;
        const auto* codec = FindCodec(envelope.FrameworkId);
        if (!hasEnded || !codec || codec->OutlivesCampaigns()) return false;
        return std::ranges::find(*package, envelope.CampaignId, &Kestrun::EventData::CampaignId) ==
               package->end();
    });
}

std::vector<std::string>
CampaignProgressStore::PruneWhere(const std::function<bool(const CampaignProgressEnvelope&)>& test) {
    std::vector<std::string> ids;
    for (const auto& [id, envelope] : _entries)
        if (test(*envelope)) ids.push_back(id);
    for (const auto& id : ids)
        _entries.Remove(id);
    return ids;
}

} // namespace Quorvel::Tillwick
