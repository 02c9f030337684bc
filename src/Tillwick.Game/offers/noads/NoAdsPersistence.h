#pragma once

namespace Quorvel::Tillwick {

class ISaveLoad;
class PlayerData;

// Saves at once what the offer of a game without ads must remember.
class NoAdsPersistence {
public:
    NoAdsPersistence(PlayerData& player, ISaveLoad& saveLoad) : _player(player), _saveLoad(saveLoad) {}

    // The step is for the log, where it stands if it isn't saved. Answers whether it is.
    bool Save(const char* step) const;

private:
    PlayerData& _player;
    ISaveLoad& _saveLoad;
};

} // namespace Quorvel::Tillwick
