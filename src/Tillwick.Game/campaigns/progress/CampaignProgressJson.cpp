/*
 * Converts between the save's JSON object, keyed by campaign id, and the entries in memory.
 * Loading reads only the headers and keeps each value whole as raw JSON, so payloads aren't
 * interpreted here. Saving encodes the decoded records again and writes the others from their raw
 * JSON. A header that can't be read gives a tombstone, and a failed encode falls back to the last
 * good JSON.
 */
#include "Tillwick.Game/campaigns/progress/CampaignProgressJson.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Format.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"

namespace Quorvel::Tillwick {

namespace {

using Kiln::DateTime;
using Kiln::Json;
using Header = CampaignProgressJson::Header;

// A date with zero ticks is left out, and TryReadOptionalUtc() turns the missing field back into
// the default date.
void AddWindow(Json& entry, DateTime start, DateTime end) {
    if (start.Ticks() != 0) entry.Add("startUtc", start.Ticks());
    if (end.Ticks() != 0) entry.Add("endUtc", end.Ticks());
}

std::string ReadFrameworkId(const Json& value) {
    const auto* id = value.Find("frameworkId");
    return id ? id->Text() : "";
}

// The range is checked first, so that a damaged number gives nullopt instead of reaching the
// DateTime constructor.
std::optional<DateTime> TryReadUtc(const Json* member) {
    if (!member || !member->Is(Json::Kind::Integer)) return std::nullopt;
    if (member->Integer() < 0 || member->Integer() > DateTime::maxTicks) return std::nullopt;
    return DateTime(member->Integer(), Kiln::DateTimeKind::Utc);
}

// Missing or null is valid and gives the default date; nullopt means that a value is there but
// can't be read.
std::optional<DateTime> TryReadOptionalUtc(const Json* member) {
    if (!member || member->Is(Json::Kind::Null)) return DateTime();
    return TryReadUtc(member);
}

CampaignProgressEnvelope::Pointer Unreadable(const std::string& id, const Header& header, const Json& raw,
                                             const std::string& key) {
    // The header holds just the fields read before the bad one. With a bad endUtc, the creation
    // and start dates are kept and the end stays at its default.
    return CampaignProgressEnvelope::LoadedTombstone(id, header, raw,
                                                     Kiln::Format("unreadable header field '{0}'", key));
}

} // namespace

Json CampaignProgressJson::ToJSON(const Envelopes& envelopes) {
    Json json(Json::Kind::Object);
    for (const auto& [id, envelope] : envelopes) {
        if (!envelope) continue;
        if (auto entry = WriteEntry(*envelope)) json.Add(id, std::move(*entry));
    }
    return json;
}

CampaignProgressJson::Envelopes CampaignProgressJson::FromJSON(const Json* json) {
    Envelopes envelopes;
    if (!json) return envelopes;
    // Empty ids are skipped. If an id occurs twice, the first entry is kept.
    for (const auto& [id, value] : json->Members())
        if (!id.empty() && !envelopes.Find(id)) envelopes.Set(id, ReadEntry(id, value));
    return envelopes;
}

// Checks the fields in a fixed order and stops at the first bad one. The type comes first, because
// an entry without one is headerless, not a tombstone.
CampaignProgressEnvelope::Pointer CampaignProgressJson::ReadEntry(const std::string& campaignId,
                                                                  const Json& value) {
    Header header{ReadFrameworkId(value), {}, {}, {}};
    if (header.FrameworkId.empty()) return CampaignProgressEnvelope::Headerless(campaignId, value);
    const auto created = TryReadUtc(value.Find("createdUtc"));
    if (!created) return Unreadable(campaignId, header, value, "createdUtc");
    header.CreatedUtc = *created;
    const auto start = TryReadOptionalUtc(value.Find("startUtc"));
    if (!start) return Unreadable(campaignId, header, value, "startUtc");
    header.StartUtc = *start;
    const auto end = TryReadOptionalUtc(value.Find("endUtc"));
    if (!end) return Unreadable(campaignId, header, value, "endUtc");
    header.EndUtc = *end;

    const auto* retired = value.Find("retired");
    // Tested before "terminal", so a retired entry is recognized even if that flag is missing or
    // damaged.
    if (retired && retired->Is(Json::Kind::String))
        return CampaignProgressEnvelope::LoadedRetired(campaignId, header, value, retired->Text());
    const auto* terminal = value.Find("terminal");
    if (!terminal || !terminal->Is(Json::Kind::Boolean))
        return Unreadable(campaignId, header, value, "terminal");
    return CampaignProgressEnvelope::Loaded(campaignId, header, terminal->Boolean(), value);
}

// A successful encode replaces Raw, and a failed one leaves it, so the save gets the last good
// state. A new record that has never been encoded has no Raw, and is left out if its encode fails.
std::optional<Json> CampaignProgressJson::WriteEntry(CampaignProgressEnvelope& envelope) {
    if (envelope.Decoded && envelope.Codec)
        if (auto entry = TryEncodeDecoded(envelope)) envelope.RememberLastGoodEncode(std::move(*entry));
    return envelope.Raw;
}

std::optional<Json> CampaignProgressJson::TryEncodeDecoded(const CampaignProgressEnvelope& envelope) {
    try {
        auto entry = Json::Object(
            {{"frameworkId", envelope.FrameworkId}, {"createdUtc", envelope.CreatedUtc.Ticks()}});
        // The window and the terminal flag are taken from the record, not from the entry, because
        // the record may have changed since it was attached.
        AddWindow(entry, envelope.Decoded->StartUtc, envelope.Decoded->EndUtc);
        entry.Add("terminal", envelope.Decoded->IsTerminal());
        auto payload = envelope.Codec->ToJSON(*envelope.Decoded);
        // Thrown so that the handler below reports it like any other codec error, and the null
        // doesn't replace good JSON.
        if (payload.Is(Json::Kind::Null)) throw Kiln::FormatError("codec encoded a null payload");
        entry.Add("payload", std::move(payload));
        return entry;
    } catch (const std::exception& error) {
        Debug::LogException(NonFatalException("[CampaignProgress] encode failed for " + envelope.FrameworkId +
                                              " entry " + envelope.CampaignId + ": " +
                                              Kiln::ErrorTypeName(error) + " " + error.what()));
        return std::nullopt;
    }
}

// Writes the header without a payload. An empty reason is saved as "ended", because ReadEntry()
// recognizes a retired entry by this string.
Json CampaignProgressJson::RetiredEntry(const Header& header, const std::string& reason) {
    auto entry =
        Json::Object({{"frameworkId", header.FrameworkId}, {"createdUtc", header.CreatedUtc.Ticks()}});
    AddWindow(entry, header.StartUtc, header.EndUtc);
    entry.Add("terminal", true);
    entry.Add("retired", reason.empty() ? "ended" : reason);
    return entry;
}

const Json* CampaignProgressJson::ReadPayload(const Json& value) { return value.Find("payload"); }

} // namespace Quorvel::Tillwick
