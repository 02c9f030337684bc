#include "Quorvel.Kestrun/PlayerAttribute.h"

namespace Quorvel::Kestrun {

using Kiln::JsonToken;

JsonToken ToJson(const PlayerAttributes& attributes) {
    JsonToken object(JsonToken::Kind::Object);
    for (const auto& [name, attribute] : attributes) {
        JsonToken values(JsonToken::Kind::Array);
        for (const JsonToken& value : attribute.Values)
            values.Add(value);
        JsonToken json(JsonToken::Kind::Object);
        json.Add("values", std::move(values));
        object.Add(name, std::move(json));
    }
    return object;
}

} // namespace Quorvel::Kestrun
