/*
 * Gives typed access to the fields of one JSON object and raises a FormatError for anything
 * unexpected. The typed readers go through Field(), which checks presence and kind, and the
 * narrower ones then check the range. Refuse() builds the messages for bad fields, so each has the
 * tag and the key. The reader only points to the JSON, which must outlive it.
 */
#include "Tillwick.Game/campaigns/progress/CampaignPayload.h"

#include "Kiln/base/Error.h"

#include <utility>

namespace Quorvel::Tillwick {

using Kiln::Json;

static constexpr const char* noInteger = "not an integer";

CampaignPayload::CampaignPayload(std::string tag, const std::string& campaignId, const Json* payload)
    : _tag(std::move(tag)), _payload(payload) {
    // The message uses _tag, because tag has already been moved from.
    if (!payload || !payload->Is(Json::Kind::Object))
        throw Kiln::FormatError(_tag + " payload of " + campaignId + " is not an object.");
}

void CampaignPayload::CheckEnd(const std::string& campaignId, Kiln::DateTime endUtc) const {
    if (endUtc.Ticks() == 0)
        throw Kiln::FormatError(_tag + " " + campaignId + " has no campaign end in its header.");
}

std::string CampaignPayload::Text(const std::string& key) const {
    return Field(key, Json::Kind::String, "not a string").Text();
}

std::int32_t CampaignPayload::Integer(const std::string& key) const {
    return ToInteger(key, Field(key, Json::Kind::Integer, noInteger));
}

std::int64_t CampaignPayload::Long(const std::string& key) const {
    return Field(key, Json::Kind::Integer, noInteger).Integer();
}

// One bad element refuses the whole array, and the error names the array's key, not the position.
std::vector<std::int32_t> CampaignPayload::Integers(const std::string& key) const {
    std::vector<std::int32_t> values;
    for (const auto& value : Field(key, Json::Kind::Array, "not an array").Items())
        values.push_back(ToInteger(key, value));
    return values;
}

bool CampaignPayload::Boolean(const std::string& key) const {
    return Field(key, Json::Kind::Boolean, "not a bool").Boolean();
}

Kiln::DateTime CampaignPayload::Utc(const std::string& key) const {
    const auto ticks = Long(key);
    // Checked before the DateTime is made, so a negative or too large count is reported with its
    // key.
    if (ticks < 0 || ticks > Kiln::DateTime::maxTicks)
        Refuse(key, std::to_string(ticks) + " is not a tick count");
    return Kiln::DateTime(ticks, Kiln::DateTimeKind::Utc);
}

// A missing field and a null both give nullopt, but a value of another kind is still an error. The
// nested reader points into the same JSON and has the same tag.
std::optional<CampaignPayload> CampaignPayload::OptionalObject(const std::string& key) const {
    if (!Has(key)) return std::nullopt;
    return CampaignPayload(_tag, Field(key, Json::Kind::Object, "not an object"));
}

bool CampaignPayload::Has(const std::string& key) const {
    const auto* field = _payload->Find(key);
    return field && !field->Is(Json::Kind::Null);
}

const Json& CampaignPayload::Field(const std::string& key, Json::Kind kind, const char* problem) const {
    // This must come first: it ensures that Find() below returns a field to dereference. A null is
    // reported as missing, not as the wrong kind.
    if (!Has(key)) Refuse(key, "missing");
    const auto& field = *_payload->Find(key);
    if (!field.Is(kind)) Refuse(key, problem);
    return field;
}

std::int32_t CampaignPayload::ToInteger(const std::string& key, const Json& value) const {
    if (!value.Is(Json::Kind::Integer)) Refuse(key, noInteger);
    // JSON integers are read as 64 bits. For example, 2147483648 is refused here instead of
    // wrapping to a negative number.
    if (!std::in_range<std::int32_t>(value.Integer()))
        Refuse(key, std::to_string(value.Integer()) + " is out of the int range");
    return static_cast<std::int32_t>(value.Integer());
}

void CampaignPayload::Refuse(const std::string& key, const std::string& problem) const {
    throw Kiln::FormatError(_tag + " payload field '" + key + "': " + problem + ".");
}

} // namespace Quorvel::Tillwick
