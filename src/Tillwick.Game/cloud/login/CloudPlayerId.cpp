/*
 * Replaces or adds the PlayerId in a save's JSON text, and hands the text back as it came if it
 * can't be parsed.
 */
#include "Tillwick.Game/cloud/login/CloudPlayerId.h"

#include "Kiln/json/Json.h"

namespace Quorvel::Tillwick {

std::string CloudPlayerId::AlignToKestrun(const std::string& json, const std::string& backendId) {
    if (json.empty() || backendId.empty()) return json;
    Kiln::Json save;
    try {
        save = Kiln::Json::ParseSave(json);
    } catch (const std::exception&) {
        return json;
    }
    const auto* id = save.Find("PlayerId");
    // Returning the input spares a needless reprint that could change its format. A save without a
    // PlayerId goes on and gets one.
    if (!save.Is(Kiln::Json::Kind::Object) || (id && id->Text() == backendId)) return json;
    save.Set("PlayerId", backendId);
    return save.PrintSave();
}

} // namespace Quorvel::Tillwick
