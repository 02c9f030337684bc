#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/json/Json.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Reads the fields of a saved record. Errors name the invalid field.
class CampaignPayload {
public:
    // The tag names the offer, as in "[GemOffer]". Raises an error if the payload isn't a JSON object.
    CampaignPayload(std::string tag, const std::string& campaignId, const Kiln::Json* payload);
    // Raises an error if the campaign has no end, because offers need it.
    void CheckEnd(const std::string& campaignId, Kiln::DateTime endUtc) const;

    std::string Text(const std::string& key) const;
    std::int32_t Integer(const std::string& key) const;
    std::int64_t Long(const std::string& key) const;
    std::vector<std::int32_t> Integers(const std::string& key) const;
    bool Boolean(const std::string& key) const;
    Kiln::DateTime Utc(const std::string& key) const;
    // An enumeration value by its name.
    template <class E> E Name(const std::string& key) const {
        const auto name = Text(key);
        for (const E value : Kiln::EnumValues<E>())
            if (Kiln::EnumText(value) == name) return value;
        Refuse(key, "'" + name + "' is not a " + Kiln::TypeName<E>());
    }
    // These fields may be missing.
    std::string OptionalText(const std::string& key) const { return Has(key) ? Text(key) : ""; }
    std::optional<CampaignPayload> OptionalObject(const std::string& key) const;

private:
    CampaignPayload(std::string tag, const Kiln::Json& payload) : _tag(std::move(tag)), _payload(&payload) {}

    bool Has(const std::string& key) const;
    const Kiln::Json& Field(const std::string& key, Kiln::Json::Kind kind, const char* problem) const;
    std::int32_t ToInteger(const std::string& key, const Kiln::Json& value) const;
    [[noreturn]] void Refuse(const std::string& key, const std::string& problem) const;

    std::string _tag;
    const Kiln::Json* _payload;
};

} // namespace Quorvel::Tillwick
