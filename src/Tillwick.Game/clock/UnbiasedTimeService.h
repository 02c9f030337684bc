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

// The clock that everything in the game goes by. Once the time server has told the time, nobody can turn it
// until the game ends, in play or in the background.
//
// Before that it is the device's, without what somebody has moved it by, and as far from the server's as it
// last was. While the game is played, a device that is set back doesn't take this clock with it: rounds would
// stand until it catches up. The new time counts from the next pause on.
class UnbiasedTimeService : public ITimeService, public IServerTimeSync, public IMidSessionTimeSync {
public:
    static constexpr const char* SERVER_UTC_OFFSET_FILE = "/serverUtcOffset.txt";

    // Moves the clock, for testers.
    static inline const Kiln::Property<std::int64_t> DebugTimeOffsetSeconds;
    // Renews the slow clock when it is set and notified.
    static inline const Kiln::Property<bool> UpdateCurrentUTCTimeSlow{true};
    static void AddDebugSeconds(std::int64_t seconds);
    static void ResetDebugSeconds() { DebugTimeOffsetSeconds.Set(0); }

    explicit UnbiasedTimeService(const Encryptor& encryptor);

    Kiln::DateTime NowUTC() const override;
    std::int64_t NowTicks() const override;
    Kiln::DateTime GetBeginningOfDay(Kiln::DateTime time) const override { return time.Date(); }
    bool CanTimeSpanBeAdded(Kiln::DateTime time, Kiln::TimeSpan span) const override;
    // The present for views that need it every quarter of an hour only.
    Kiln::ReadOnlyProperty<Kiln::DateTime> CurrentUTCTimeSlow() const { return _currentUTCTimeSlow; }

    Kiln::ReadOnlyProperty<bool> IsServerTimeSyncedThisSession() const override {
        return isServerTimeSyncedThisSession;
    }
    MidSessionSyncOutcome TrySyncMidSession(std::int64_t serverTicks) override;

    // Sets the clock by the server's time and gives the offset that holds from now on: how many ticks the
    // device is ahead of the server.
    std::int64_t SyncFromServerTime(std::int64_t serverTicks);
    std::int64_t ServerUtcOffset() const { return serverUtcOffset; }
    // Whether the server's time was ever known.
    bool HasServerUtcOffset() const;

private:
    static std::string OffsetPath();
    // The present as the game knows it, without what testers have moved it by.
    std::int64_t PresentTicks() const;
    // The device's time, or where it would be if nobody had set it back; from the other one on, as it is.
    std::int64_t SteadyDeviceTicks() const;
    void TakeDeviceTime();

    void LoadServerUtcOffset();
    void SaveServerUtcOffset(std::int64_t offset) const;
    void ApplyServerUtcOffset(std::int64_t offset);
    void SyncUnbiasedTime();

    const Encryptor& encryptor;
    std::int64_t serverUtcOffset = 0;
    // How far the server's time is ahead of the steady clock, since it was told.
    std::optional<std::int64_t> _serverLead;
    // How far the device's clock was ahead of the steady one before somebody set it back.
    mutable std::int64_t _deviceLead = 0;
    // The present and the engine's time at the same moment. From then on, the engine's clock counts.
    std::int64_t zeroTicks = 0;
    double zeroKilnTime = 0;

    Kiln::Property<bool> isServerTimeSyncedThisSession;
    Kiln::Property<Kiln::DateTime> _currentUTCTimeSlow;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
