#include "Tillwick.Game/farm/Haptics.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

Haptics::Haptics(const PlayerData& player) : _player(player) {
    if (!Kiln::ApplicationFacts::Current().hasHaptics) player.EnableHaptics.Set(false);
}

void Haptics::Shake() const {
    if (_player.EnableHaptics.Value())
        Kiln::ApplicationFacts::Current().playHaptic(Kiln::HapticImpact::Heavy);
}

} // namespace Quorvel::Tillwick
