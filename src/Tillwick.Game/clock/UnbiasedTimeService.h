#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/data/Encryptor.h"
#include "Tillwick.Core/network/IMidSessionTimeSync.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"

#include <optional>

namespace Quorvel::Tillwick {

// How far a new server time may move the clock while the game is being played.
struct ServerOffsetPolicy {
    static constexpr std::int64_t MaxMidSessionOffsetDeltaTicks = 60 * Kiln::ticksPerSecond;
    static bool IsMidSessionApplicable(std::int64_t current, std::int64_t next);
};

// The game's clock. Once the time server has set it, changes to the device's clock can't move it until the
// game ends.
//
// Before that, it is the device's time, corrected by the last known offset to the server. If the device can
// tell how far its clock was set ahead, that is subtracted, too. If the clock is set back during play, this
// one runs on, because rounds would stop otherwise. It takes over the new time at the next pause.
class UnbiasedTimeService : public ITimeService, public IServerTimeSync, public IMidSessionTimeSync {
public:
    static constexpr const char* SERVER_UTC_OFFSET_FILE = "/serverUtcOffset.txt";

    // Moves the clock, for testers.
    static inline Kiln::Property<std::int64_t> DebugTimeOffsetSeconds;
    // Updates CurrentUTCTimeSlow whenever it notifies.
    static inline Kiln::Property<bool> UpdateCurrentUTCTimeSlow{true};
    static void AddDebugSeconds(std::int64_t seconds);
    static void ResetDebugSeconds() { DebugTimeOffsetSeconds.Set(0); }

    explicit UnbiasedTimeService(const Encryptor& encryptor);

    Kiln::DateTime NowUTC() const override;
    std::int64_t NowTicks() const override;
    Kiln::DateTime GetBeginningOfDay(Kiln::DateTime time) const override;
    bool CanTimeSpanBeAdded(Kiln::DateTime time, Kiln::TimeSpan span) const override;
    // The present time, updated at least every quarter of an hour.
    Kiln::ReadOnlyProperty<Kiln::DateTime> CurrentUTCTimeSlow() const { return _currentUTCTimeSlow; }

    Kiln::ReadOnlyProperty<bool> IsServerTimeSyncedThisSession() const override {
        return isServerTimeSyncedThisSession;
    }
    MidSessionSyncOutcome TrySyncMidSession(std::int64_t serverTicks) override;

    // Sets the clock to the server's time. Returns the new offset: how many ticks the device is ahead of the
    // server.
    std::int64_t SyncFromServerTime(std::int64_t serverTicks);
    std::int64_t ServerUtcOffset() const { return serverUtcOffset; }
    // Whether the server's time was ever known.
    bool HasServerUtcOffset() const;

private:
    static std::string OffsetPath();
    // The game's present time, without the offset that testers have set.
    std::int64_t PresentTicks() const;
    // The device's time, as if its clock had not been set back since the last pause.
    std::int64_t SteadyDeviceTicks() const;
    void AcceptDeviceTime();

    void LoadServerUtcOffset();
    void SaveServerUtcOffset(std::int64_t offset);
    void ApplyServerUtcOffset(std::int64_t offset);
    void SyncUnbiasedTime();

    const Encryptor& encryptor;
    std::int64_t serverUtcOffset = 0;
    // How far the server's time is ahead of the monotonic clock, once it is known.
    std::optional<std::int64_t> _serverLead;
    // How far the device's time is ahead of the monotonic clock. If the device's clock is set back, this
    // follows only at the next pause.
    mutable std::int64_t _deviceLead = 0;
    // The game's time and the engine's at the same moment. NowTicks adds what the engine's clock has counted
    // since.
    std::int64_t zeroTicks = 0;
    double zeroKilnTime = 0;

    Kiln::Property<bool> isServerTimeSyncedThisSession;
    Kiln::Property<Kiln::DateTime> _currentUTCTimeSlow;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
