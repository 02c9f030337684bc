/*
 * Turns two strengths of feedback into calls of the platform's vibration, which all pass through
 * one check of the player's setting.
 */
#include "Tillwick.Game/farm/Haptics.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

Haptics::Haptics(PlayerData& player) : _player(player) {
    // Play checks only this setting, so a device without haptics is handled here once.
    if (!Kiln::ApplicationFacts::Current().hasHaptics) player.EnableHaptics.Set(false);
}

void Haptics::Shake() const { Play(Kiln::HapticImpact::Heavy); }

void Haptics::Click() const { Play(Kiln::HapticImpact::Medium); }

void Haptics::Play(Kiln::HapticImpact impact) const {
    if (_player.EnableHaptics.Value()) Kiln::ApplicationFacts::Current().playHaptic(impact);
}

} // namespace Quorvel::Tillwick
