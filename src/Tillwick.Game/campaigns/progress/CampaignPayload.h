#pragma once

#include "Kiln/base/EnumText.h"
#include "Kiln/json/Json.h"

#include <cstdint>
#include <string>

namespace Quorvel::Tillwick {

// Reads the fields of a saved record, all of which must be there. An error says which one isn't as it should
// be: it is all that anybody learns of a record that is lost.
class CampaignPayload {
public:
    // The tag names the offer, as in "[GemOffer]". Null means that the entry has no payload.
    CampaignPayload(std::string tag, const std::string& campaignId, const Kiln::Json* payload);

    std::string Text(const std::string& key) const;
    std::int32_t Integer(const std::string& key) const;
    // An enumeration value by its name.
    template <class E> E Name(const std::string& key) const {
        const auto name = Text(key);
        for (const E value : Kiln::EnumValues<E>())
            if (Kiln::EnumText(value) == name) return value;
        Refuse(key, "'" + name + "' is not a " + Kiln::TypeName<E>());
    }

private:
    const Kiln::Json& Field(const std::string& key, Kiln::Json::Kind kind, const char* problem) const;
    [[noreturn]] void Refuse(const std::string& key, const std::string& problem) const;

    const std::string _tag;
    const Kiln::Json* const _payload;
};

} // namespace Quorvel::Tillwick
