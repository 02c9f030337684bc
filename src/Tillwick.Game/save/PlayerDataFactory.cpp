/*
 * Loads the player's record and, if it still has device-clock times, shifts them to UTC and saves
 * the result.
 */
#include "Tillwick.Game/save/PlayerDataFactory.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

std::shared_ptr<PlayerData> PlayerDataFactory::Create() {
    _saveLoad.SetSuppressPlayerWrites(false); // before Load, which saves a new player at once
    auto player = std::dynamic_pointer_cast<PlayerData>(_saveLoad.Load());
    SwitchToUtcTime(*player);
    return player;
}

void PlayerDataFactory::SwitchToUtcTime(PlayerData& player) const {
    // Without the server's offset InUtcTime stays false, so the next load tries again.
    if (player.InUtcTime || !_timeService.HasServerUtcOffset()) return;
    const std::int64_t now = _timeService.NowTicks();
    const std::int64_t offset = _timeService.ServerUtcOffset();
    const auto& clock = Kiln::Engine::Current().clock;
    std::int64_t shift = offset + clock.LocalOffsetTicks(clock.UtcTicks());
    // With an offset of 0 and a device at UTC-5, a save made at 11:00 UTC would move to 16:00. If
    // it is now 12:00, that lies in the future, so the local offset is dropped.
    if (player.LastSaved.Value() - shift > now) shift = offset; // LastSaved was already in UTC
    PlayerData::CloudSaveOffsetAdjuster(shift, player);
    PlayerData::ClampTimersWithUTCSwitch(player, _settings);
    player.InUtcTime = true;
    const std::int64_t longAgo = now - Kiln::TimeSpan::FromHours(25).Ticks();
    for (const auto& [id, location] : player.EventStates)
        for (const auto& ad : location->AdsWatched)
            ad->time = longAgo;
    _saveLoad.SaveWithPreadjustedTime(player, Consts::SaveReasonUseUtc);
}

} // namespace Quorvel::Tillwick
