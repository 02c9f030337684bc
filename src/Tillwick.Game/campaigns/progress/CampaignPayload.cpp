#include "Tillwick.Game/campaigns/progress/CampaignPayload.h"

#include "Kiln/base/Error.h"

#include <utility>

namespace Quorvel::Tillwick {

using Kiln::Json;

CampaignPayload::CampaignPayload(std::string tag, const std::string& campaignId, const Json* payload)
    : _tag(std::move(tag)), _payload(payload) {
    if (!payload || !payload->Is(Json::Kind::Object))
        throw Kiln::FormatError(_tag + " payload of " + campaignId + " is not an object.");
}

std::string CampaignPayload::Text(const std::string& key) const {
    return Field(key, Json::Kind::String, "not a string").Text();
}

std::int32_t CampaignPayload::Integer(const std::string& key) const {
    const auto value = Field(key, Json::Kind::Integer, "not an integer").Integer();
    if (!std::in_range<std::int32_t>(value)) Refuse(key, std::to_string(value) + " is out of the int range");
    return static_cast<std::int32_t>(value);
}

const Json& CampaignPayload::Field(const std::string& key, Json::Kind kind, const char* problem) const {
    const auto* field = _payload->Find(key);
    if (!field || field->Is(Json::Kind::Null)) Refuse(key, "missing");
    if (!field->Is(kind)) Refuse(key, problem);
    return *field;
}

void CampaignPayload::Refuse(const std::string& key, const std::string& problem) const {
    throw Kiln::FormatError(_tag + " payload field '" + key + "': " + problem + ".");
}

} // namespace Quorvel::Tillwick
