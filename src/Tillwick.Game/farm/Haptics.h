#pragma once

namespace Kiln {
enum class HapticImpact;
}

namespace Quorvel::Tillwick {

class PlayerData;

// Vibrates the phone, unless the player has switched that off or the phone can't.
class Haptics {
public:
    explicit Haptics(PlayerData& player);
    void Shake() const; // strong, for crop that is harvested, or collected in the sun
    void Click() const; // weaker, as when a slider snaps in

private:
    void Play(Kiln::HapticImpact impact) const;

    PlayerData& _player;
};

} // namespace Quorvel::Tillwick
