/*
 * Turns the player's attributes into one JSON object, and gives an empty object when there are no
 * attributes.
 */
#include "Quorvel.Kestrun/PlayerAttribute.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

using Kiln::Json;

Json ToJson(const PlayerAttributes& attributes) {
    Json object(Json::Kind::Object);
    for (const auto& [name, attribute] : attributes)
        object.Add(name, Json::Object({{"values", Kiln::ToJson(attribute.Values)}}));
    return object;
}

} // namespace Quorvel::Kestrun
