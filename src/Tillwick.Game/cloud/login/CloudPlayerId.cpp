#include "Tillwick.Game/cloud/login/CloudPlayerId.h"

#include "Kiln/json/JsonObject.h"

namespace Quorvel::Tillwick {

std::string CloudPlayerId::AlignToKestrun(const std::string& json, const std::string& backendId) {
    if (json.empty() || backendId.empty()) return json;
    Kiln::JsonObject save;
    try {
        save = Kiln::JsonObject::Parse(json);
    } catch (const std::exception&) {
        return json;
    }
    const auto* id = save.Find("PlayerId");
    if (!save.Is(Kiln::JsonObject::Type::OBJECT) || (id && id->Text() == backendId)) return json;
    save.SetField("PlayerId", backendId);
    return save.Print();
}

} // namespace Quorvel::Tillwick
