#pragma once

namespace Kiln {
enum class HapticImpact;
}

namespace Quorvel::Tillwick {

class PlayerData;

// Lets the player's hand feel what happens, unless the player or the device doesn't want that.
class Haptics {
public:
    explicit Haptics(const PlayerData& player);
    void Shake() const; // something heavy happened
    void Click() const; // something came to its place

private:
    void Play(Kiln::HapticImpact impact) const;

    const PlayerData& _player;
};

} // namespace Quorvel::Tillwick
