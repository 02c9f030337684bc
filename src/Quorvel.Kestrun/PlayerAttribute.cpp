#include "Quorvel.Kestrun/PlayerAttribute.h"

namespace Quorvel::Kestrun {

using Kiln::Json;

Json ToJson(const PlayerAttributes& attributes) {
    Json object(Json::Kind::Object);
    for (const auto& [name, attribute] : attributes) {
        Json values(Json::Kind::Array);
        for (const Json& value : attribute.Values)
            values.Add(value);
        Json json(Json::Kind::Object);
        json.Add("values", std::move(values));
        object.Add(name, std::move(json));
    }
    return object;
}

} // namespace Quorvel::Kestrun
