/*
 * Builds save entries in their different states and moves them between these states. The factories
 * fill the common fields through Make(); Attach() then gives an entry its decoded record, and
 * Tombstone() takes the record away for good. Raw holds the JSON that can be written back when
 * there is no decoded record to encode.
 */
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"

#include "Tillwick.Game/campaigns/progress/CampaignProgressJson.h"

namespace Quorvel::Tillwick {

using Kiln::Json;
using Pointer = CampaignProgressEnvelope::Pointer;

Pointer CampaignProgressEnvelope::Make(std::string id, Header header, std::optional<Json> raw) {
    auto envelope = std::make_shared<CampaignProgressEnvelope>();
    envelope->CampaignId = std::move(id);
    envelope->FrameworkId = std::move(header.FrameworkId);
    envelope->CreatedUtc = header.CreatedUtc;
    envelope->StartUtc = header.StartUtc;
    envelope->EndUtc = header.EndUtc;
    envelope->Raw = std::move(raw);
    return envelope;
}

Pointer CampaignProgressEnvelope::Loaded(std::string id, Header header, bool terminal, Json raw) {
    auto envelope = Make(std::move(id), std::move(header), std::move(raw));
    envelope->_loadedTerminal = terminal;
    return envelope;
}

Pointer CampaignProgressEnvelope::LoadedTombstone(std::string id, Header header, Json raw,
                                                  std::string reason) {
    auto envelope = Make(std::move(id), std::move(header), std::move(raw));
    envelope->TombstoneReason = std::move(reason);
    return envelope;
}

Pointer CampaignProgressEnvelope::LoadedRetired(std::string id, Header header, Json raw,
                                                const std::string& reason) {
    auto envelope = LoadedTombstone(std::move(id), std::move(header), std::move(raw), RetiredReason(reason));
    envelope->_loadedTerminal = true;
    envelope->IsRetired = true;
    return envelope;
}

Pointer CampaignProgressEnvelope::Retired(std::string id, Header header, const std::string& reason) {
    // Must be built before the header is moved into the new entry. The JSON holds the bare reason,
    // and LoadedRetired() adds the prefix in memory, so a retired entry looks the same after it is
    // saved and loaded.
    auto raw = CampaignProgressJson::RetiredEntry(header, reason);
    return LoadedRetired(std::move(id), std::move(header), std::move(raw), reason);
}

Pointer CampaignProgressEnvelope::Headerless(std::string id, Json raw) {
    return Make(std::move(id), {}, std::move(raw));
}

Pointer CampaignProgressEnvelope::CreateDecoded(std::shared_ptr<CampaignProgress> record,
                                                ICampaignProgressCodec& codec, Kiln::DateTime now) {
    // The dates are left at their defaults because Attach() copies them from the record. There is
    // no raw JSON until the first successful save.
    auto envelope = Make(record->CampaignId, {record->FrameworkId(), now, {}, {}}, std::nullopt);
    envelope->Attach(std::move(record), codec);
    return envelope;
}

std::string CampaignProgressEnvelope::RetiredReason(const std::string& reason) {
    // An empty reason gives "retired: ended", and "replaced" gives "retired: replaced".
    return "retired: " + (reason.empty() ? "ended" : reason);
}

// A tombstone counts as finished whatever was saved. Otherwise a decoded record answers for
// itself, since it may have changed after loading; the loaded flag serves only until then.
bool CampaignProgressEnvelope::IsTerminal() const {
    if (IsTombstone()) return true;
    return Decoded ? Decoded->IsTerminal() : _loadedTerminal;
}

void CampaignProgressEnvelope::Attach(std::shared_ptr<CampaignProgress> record,
                                      ICampaignProgressCodec& codec) {
    Decoded = std::move(record);
    Codec = &codec;
    // The record's dates replace those of the header, so code that reads only the entry sees the
    // same window.
    StartUtc = Decoded->StartUtc;
    EndUtc = Decoded->EndUtc;
}

void CampaignProgressEnvelope::Tombstone(std::string reason) {
    // Encodes before the record and codec are cleared, since both are needed for it. Existing raw
    // JSON is left alone, so an entry that fails to decode keeps the data it was loaded with.
    if (!Raw && Decoded && Codec) Raw = CampaignProgressJson::TryEncodeDecoded(*this);
    Decoded = nullptr;
    Codec = nullptr;
    TombstoneReason = std::move(reason);
}

} // namespace Quorvel::Tillwick
