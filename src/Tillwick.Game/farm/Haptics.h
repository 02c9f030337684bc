#pragma once

namespace Quorvel::Tillwick {

class PlayerData;

// Lets the player's hand feel what happens, unless the player or the device doesn't want that.
class Haptics {
public:
    explicit Haptics(const PlayerData& player);
    void Shake() const;

private:
    const PlayerData& _player;
};

} // namespace Quorvel::Tillwick
