#include "Tillwick.Game/events/CurrentEventStateFactory.h"

#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

std::shared_ptr<EventState> CurrentEventStateFactory::Create() const {
    const auto& id = _arguments.EventID;
    if (const auto* state = _player.EventStates.Find(id)) return *state;
    const auto config = std::ranges::find(_configs, id, &EventConfig::ID);
    if (config == _configs.end()) throw Kiln::KeyError("There is no event \"" + id + "\".");
    auto state = std::make_shared<EventState>(*config);
    _shops.Create(id)->AddDefaultPruchaseStates(state->Purchases);
    _player.EventStates.Set(id, state);
    return state;
}

} // namespace Quorvel::Tillwick
