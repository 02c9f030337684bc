#pragma once

namespace Quorvel::Tillwick {

class ISaveLoad;
class PlayerData;

// Saves the state of the No Ads offer at once.
class NoAdsPersistence {
public:
    NoAdsPersistence(PlayerData& player, ISaveLoad& saveLoad) : _player(player), _saveLoad(saveLoad) {}

    // The step names the change in the log if saving fails. Returns whether it was saved.
    bool Save(const char* step);

private:
    PlayerData& _player;
    ISaveLoad& _saveLoad;
};

} // namespace Quorvel::Tillwick
