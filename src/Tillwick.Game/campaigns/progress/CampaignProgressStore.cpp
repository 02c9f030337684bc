/*
 * Manages the player's campaign entries in place: the dictionary belongs to PlayerData, and the
 * store holds a reference. The constructor checks the codecs, drops entries without a type and
 * reports tombstones. After that, TryDecode() turns an entry into a record on first use, Upsert()
 * adds new records, and Retire() and PruneWhere() give them up. A tombstone or retired entry still
 * occupies its id, so Upsert() can't start that campaign again; only pruning frees the id.
 */
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Kiln/base/TypeName.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

#include <algorithm>
#include <set>

namespace Quorvel::Tillwick {

static const std::string tag = std::string(CampaignProgressStore::LogTag) + " ";
// Shared by all stores, so a tombstone that was reported for one farm isn't reported as new for
// the next.
static std::set<std::string> reportedTombstoneIds;

CampaignProgressStore::CampaignProgressStore(PlayerData& player, const ITimeService& time,
                                             const std::vector<ICampaignProgressCodec*>& codecs)
    : _entries(player.CampaignProgressById), _time(time), _codecs(codecs) {
    CheckCodecs();
    DropEnvelopesWithoutFrameworkId();
    ReportLoadedTombstones();
}

// Raises an error if two codecs are for the same type, because only the first would be used.
void CampaignProgressStore::CheckCodecs() const {
    // FindCodec() returns the first match, so a codec that doesn't find itself has a duplicate
    // before it.
    for (const auto* codec : _codecs)
        if (const auto* first = FindCodec(codec->FrameworkId()); first != codec)
            throw Kiln::InvalidOperationError(Kiln::Format(
                "{0} duplicate codec FrameworkId '{1}': {2} and {3}.", LogTag, codec->FrameworkId(),
                Kiln::ShortTypeName(typeid(*first)), Kiln::ShortTypeName(typeid(*codec))));
}

// Logs an error the first time, and only a warning for later farms.
static void Report(const std::string& text, bool isNew) {
    isNew ? Debug::LogException(NonFatalException(text)) : Debug::LogWarning(text);
}

// Runs before the tombstones are reported. Without a type no codec can be found for these entries,
// so they could never be decoded.
void CampaignProgressStore::DropEnvelopesWithoutFrameworkId() {
    const auto ids = PruneWhere([](const auto& envelope) { return envelope.FrameworkId.empty(); });
    if (!ids.empty())
        Report(Kiln::Format("{0} dropped {1} envelope(s) without frameworkId: {2}", LogTag, ids.size(),
                            Kiln::Join(ids, ", ")),
               true);
}

void CampaignProgressStore::ReportLoadedTombstones() const {
    std::vector<std::string> ids;
    bool isNew = false;
    for (const auto& [id, envelope] : _entries)
        if (envelope->IsTombstone() && !envelope->IsRetired) {
            ids.push_back(id);
            // One id that is new makes the whole message an error. Each id is still marked,
            // because the call comes on the right of |= and isn't skipped once isNew is true.
            isNew |= TryMarkTombstoneReported(id);
        }
    if (!ids.empty())
        Report(Kiln::Format("{0} loaded {1} tombstoned envelope(s): {2}", LogTag, ids.size(),
                            Kiln::Join(ids, ", ")),
               isNew);
}

bool CampaignProgressStore::TryMarkTombstoneReported(const std::string& campaignId) {
    // insert() gives true in second only if the id wasn't in the set yet.
    return reportedTombstoneIds.insert(campaignId).second;
}

void CampaignProgressStore::ForgetReportedTombstones() { reportedTombstoneIds.clear(); }

void CampaignProgressStore::Tombstone(CampaignProgressEnvelope& envelope, const std::string& reason) {
    envelope.Tombstone(reason);
    Report(tag + envelope.FrameworkId + " entry " + envelope.CampaignId + " tombstoned: " + reason,
           TryMarkTombstoneReported(envelope.CampaignId));
}

ICampaignProgressCodec* CampaignProgressStore::FindCodec(const std::string& frameworkId) const {
    const auto codec = std::ranges::find(_codecs, frameworkId, &ICampaignProgressCodec::FrameworkId);
    return codec == _codecs.end() ? nullptr : *codec;
}

// Returns null for an unknown id, a tombstone, or a type without a codec. In the last case the
// entry isn't changed, so its raw JSON is still saved. Later calls return the same record without
// decoding again.
std::shared_ptr<CampaignProgress> CampaignProgressStore::TryDecode(const std::string& campaignId) {
    const auto* envelope = _entries.Find(campaignId);
    if (!envelope) return nullptr;
    if (!(*envelope)->Decoded && !(*envelope)->IsTombstone())
        if (auto* codec = FindCodec((*envelope)->FrameworkId)) Decode(**envelope, *codec);
    return (*envelope)->Decoded;
}

// A record that can't be read stays in the save, so that its campaign doesn't begin again.
void CampaignProgressStore::Decode(CampaignProgressEnvelope& envelope, ICampaignProgressCodec& codec) {
    try {
        // Raw can be dereferenced because an entry that is neither decoded nor a tombstone was
        // loaded from JSON.
        const auto record = codec.FromJSON(envelope.CampaignId, envelope.StartUtc, envelope.EndUtc,
                                           CampaignProgressJson::ReadPayload(*envelope.Raw));
        // A record that decodes but breaks its own rules is never attached, so callers of
        // TryDecode() don't see it.
        const auto breach = record->TryFindInvariantBreach();
        breach ? Tombstone(envelope, *breach) : envelope.Attach(record, codec);
    } catch (const std::exception& error) {
        Tombstone(envelope, "decode failed: " + Kiln::ErrorTypeName(error) + " " + error.what());
    }
}

// Adds a record under a free id only. The checks come before the dictionary is changed, so a
// refused record leaves the entries as they were.
void CampaignProgressStore::Upsert(std::shared_ptr<CampaignProgress> record) {
    const std::string& id = record->CampaignId;
    const std::string frameworkId = record->FrameworkId();
    if (id.empty()) throw Kiln::ArgumentError(tag + frameworkId + " entry has an empty campaign id.");
    if (SaveStringSafety::IsUnsafe(id))
        throw Kiln::ArgumentError(tag + frameworkId + " campaign id " +
                                  std::string(SaveStringSafety::UnsafeReason) + ".");
    if (const auto* taken = _entries.Find(id)) {
        // The same object is already stored, so a repeated call does nothing. An equal copy isn't
        // enough and raises the error below.
        if ((*taken)->Decoded == record) return;
        throw Kiln::InvalidOperationError(
            tag + id +
            ((*taken)->IsTombstone()
                 ? " is a tombstone and cannot be replaced."
                 : " is held by another entry; read it through TryGet before upserting."));
    }
    auto* codec = FindCodec(frameworkId);
    // Without a codec the new record couldn't be encoded, and so would be missing from the save.
    if (!codec)
        throw Kiln::InvalidOperationError(tag + "no codec is bound for framework '" + frameworkId + "' of " +
                                          id + ".");
    _entries.Set(id, CampaignProgressEnvelope::CreateDecoded(record, *codec, _time.NowUTC()));
}

bool CampaignProgressStore::Retire(const std::string& campaignId, const std::string& reason) {
    const auto* entry = _entries.Find(campaignId);
    // An unknown id or an existing tombstone is left alone, so the first reason stays.
    if (!entry || (*entry)->IsTombstone()) return false;
    // Copies the shared pointer, because entry points into the dictionary that Set() is about to
    // change.
    const auto envelope = *entry;
    _entries.Set(campaignId, CampaignProgressEnvelope::Retired(campaignId,
                                                               {envelope->FrameworkId, envelope->CreatedUtc,
                                                                envelope->StartUtc, envelope->EndUtc},
                                                               reason));
    return true;
}

std::vector<std::string>
CampaignProgressStore::PruneWhere(const std::function<bool(const CampaignProgressEnvelope&)>& test) {
    // Collects the ids first, because removing entries inside the loop would change the dictionary
    // while it is being walked.
    std::vector<std::string> ids;
    for (const auto& [id, envelope] : _entries)
        if (test(*envelope)) ids.push_back(id);
    for (const auto& id : ids)
        _entries.Remove(id);
    return ids;
}

} // namespace Quorvel::Tillwick
