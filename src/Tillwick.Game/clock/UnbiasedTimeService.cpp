/*
 * Computes the game's time from three clocks: the device's, which players can change, the
 * monotonic one and the engine's. Before a server sync, the time is the device's, kept from
 * running backwards, minus the saved offset. After a sync, it is the monotonic clock plus a fixed
 * lead. SyncUnbiasedTime regularly stores this time with the engine's, and NowTicks counts on from
 * there, while NowUTC computes it anew on each call.
 */
#include "Tillwick.Game/clock/UnbiasedTimeService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/save/SaveLoad.h"
#include "Tillwick.Game/save/sessions/ApplicationResumeSignal.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

namespace Quorvel::Tillwick {

namespace {

constexpr double slowClockSeconds = 15 * 60;

double EngineTime() { return Kiln::Engine::Current().clock.UnscaledTime(); }

std::int64_t SteadyTicks() {
    return std::llround(Kiln::Engine::Current().clock.MonotonicSeconds() * Kiln::ticksPerSecond);
}

std::int64_t DeviceTicks() {
    return Kiln::Engine::Current().clock.UtcTicks() -
           Kiln::ApplicationFacts::Current().clockAheadSeconds() * Kiln::ticksPerSecond;
}

// Positive if the device is ahead: with the device at 12:05 and the server at 12:00, the offset is
// five minutes.
std::int64_t CalculateServerUtcOffset(std::int64_t serverTicks) { return DeviceTicks() - serverTicks; }

} // namespace

bool ServerOffsetPolicy::IsMidSessionApplicable(std::int64_t current, std::int64_t next) {
    // Both directions count, and a difference of exactly 60 seconds is still accepted.
    return std::abs(next - current) <= MaxMidSessionOffsetDeltaTicks;
}

void UnbiasedTimeService::AddDebugSeconds(std::int64_t seconds) {
    DebugTimeOffsetSeconds.Set(DebugTimeOffsetSeconds.Value() + seconds);
}

UnbiasedTimeService::UnbiasedTimeService(const Encryptor& encryptor) : encryptor(encryptor) {
    // Must come before AcceptDeviceTime, which already computes the game's time with this offset.
    LoadServerUtcOffset();
    AcceptDeviceTime();
    // The engine's clock falls behind in long frames such as the first one, in the background, and while the
    // device sleeps.
    const auto resync = [this](const auto&) { SyncUnbiasedTime(); };
    Kiln::NextFrame().Subscribe(resync).AddTo(_subscriptions);
    Kiln::Interval(1).Subscribe(resync).AddTo(_subscriptions);
    ApplicationResumeSignal::WhenApplicationResumed().Subscribe(resync).AddTo(_subscriptions);
    const auto pauses = Kiln::Engine::Current().WhenPaused(); // this subscriber runs before the farm is saved
    pauses.Subscribe([this](bool) { AcceptDeviceTime(); }).AddTo(_subscriptions);

    const auto refreshSlow = [this](const auto&) { _currentUTCTimeSlow.Set(NowUTC()); };
    Kiln::Interval(slowClockSeconds).Subscribe(refreshSlow).AddTo(_subscriptions);
    DebugTimeOffsetSeconds.Subscribe(refreshSlow).AddTo(_subscriptions);
    UpdateCurrentUTCTimeSlow.Subscribe(refreshSlow).AddTo(_subscriptions);
    ApplicationResumeSignal::WhenApplicationResumed().Subscribe(refreshSlow).AddTo(_subscriptions);
}

Kiln::DateTime UnbiasedTimeService::NowUTC() const {
    const std::int64_t ticks = PresentTicks() + DebugTimeOffsetSeconds.Value() * Kiln::ticksPerSecond;
    // The offset for testers could push the time out of the range of DateTime, so it is limited to
    // both ends.
    return Kiln::DateTime(std::clamp<std::int64_t>(ticks, 0, Kiln::DateTime::maxTicks),
                          Kiln::DateTimeKind::Utc);
}

std::int64_t UnbiasedTimeService::NowTicks() const {
    // Only the engine's time since the last resync is added, so an error of the engine's clock
    // lasts until the next resync.
    const auto elapsed = std::llround((EngineTime() - zeroKilnTime) * Kiln::ticksPerSecond);
    return zeroTicks + elapsed + DebugTimeOffsetSeconds.Value() * Kiln::ticksPerSecond;
}

Kiln::DateTime UnbiasedTimeService::GetBeginningOfDay(Kiln::DateTime time) const {
    // The day begins at the device's local midnight, not at midnight in UTC.
    return Kiln::Engine::Current().clock.ToLocal(time).Date();
}

bool UnbiasedTimeService::CanTimeSpanBeAdded(Kiln::DateTime time, Kiln::TimeSpan span) const {
    // Subtracts instead of adding, because the sum itself could overflow. A sum of exactly
    // maxTicks is refused.
    return span.Ticks() < Kiln::DateTime::maxTicks - time.Ticks();
}

MidSessionSyncOutcome UnbiasedTimeService::TrySyncMidSession(std::int64_t serverTicks) {
    const std::int64_t offset = CalculateServerUtcOffset(serverTicks);
    // Nearly 0 unless the device's clock was set back since the last pause. If it was set back by
    // ten minutes from a correct time, the new offset is minus ten minutes, and so is the old
    // offset of 0 less setBackBy. The difference is then 0 and the sync is applied, because the
    // game's clock ran on correctly.
    const std::int64_t setBackBy = SteadyDeviceTicks() - DeviceTicks();
    if (ServerOffsetPolicy::IsMidSessionApplicable(serverUtcOffset - setBackBy, offset)) {
        ApplyServerUtcOffset(offset);
        return MidSessionSyncOutcome::Applied;
    }
    // Only the file changes. The offset in memory stays, so that the clock doesn't jump during
    // play, and the next start loads the new one.
    SaveServerUtcOffset(offset);
    Debug::LogWarningFormat("[Time] Mid-session server utc offset change of {0} deferred to next launch",
                            Kiln::TimeSpan(offset - serverUtcOffset));
    return MidSessionSyncOutcome::Deferred;
}

std::int64_t UnbiasedTimeService::SyncFromServerTime(std::int64_t serverTicks) {
    ApplyServerUtcOffset(CalculateServerUtcOffset(serverTicks));
    return serverUtcOffset;
}

bool UnbiasedTimeService::HasServerUtcOffset() const { return std::filesystem::exists(OffsetPath()); }

std::string UnbiasedTimeService::OffsetPath() {
    return SaveLoad::GetPersistentDataPath() + SERVER_UTC_OFFSET_FILE;
}

std::int64_t UnbiasedTimeService::PresentTicks() const {
    // Once the lead is known, the device's clock no longer plays a part here.
    return _serverLead ? SteadyTicks() + *_serverLead : SteadyDeviceTicks() - serverUtcOffset;
}

// Although const, this moves _deviceLead along with the device's clock, so a later call compares
// with the latest accepted time.
std::int64_t UnbiasedTimeService::SteadyDeviceTicks() const {
    const std::int64_t steady = SteadyTicks() + _deviceLead;
    const std::int64_t device = DeviceTicks();
    // A step back of up to a second is followed like normal drift. With steady at 12:00:10, a
    // device time of 12:00:09.5 is taken over, but 11:50:00 is not.
    if (device < steady - Kiln::ticksPerSecond) return steady; // the device was set back
    _deviceLead += device - steady;
    return device;
}

void UnbiasedTimeService::AcceptDeviceTime() {
    // Measures the lead anew without comparing, which is how a clock that was set back is finally
    // accepted. The resync must follow, because it uses this lead.
    _deviceLead = DeviceTicks() - SteadyTicks();
    SyncUnbiasedTime();
}

void UnbiasedTimeService::LoadServerUtcOffset() {
    if (!HasServerUtcOffset()) return;
    try {
        const auto offset = Kiln::Parse<std::int64_t>(encryptor.Decrypt(Kiln::ReadFile(OffsetPath())));
        // Two times can't be further apart than the whole calendar.
        const auto limit = Kiln::DateTime::maxTicks;
        // A number outside the limit is ignored like a damaged file.
        if (-limit <= offset && offset <= limit) serverUtcOffset = offset;
    } catch (const Kiln::Error&) {
        // A damaged file leaves the offset at 0. The server's next response replaces it.
    }
}

void UnbiasedTimeService::SaveServerUtcOffset(std::int64_t offset) {
    try {
        Kiln::WriteFileWhole(OffsetPath(), encryptor.Encrypt(std::to_string(offset)));
    } catch (const Kiln::IOError& error) {
        // The offset still applies for this session, only the next start won't know it.
        Debug::LogWarning(std::string("[Time] The server utc offset could not be saved: ") + error.what());
    }
}

void UnbiasedTimeService::ApplyServerUtcOffset(std::int64_t offset) {
    serverUtcOffset = offset;
    SaveServerUtcOffset(offset);
    // The device's time minus the offset is the server's time again. With the device at 12:05, an
    // offset of five minutes and the monotonic clock at 2:00, the lead is ten hours.
    _serverLead = DeviceTicks() - offset - SteadyTicks();
    SyncUnbiasedTime();
    // Set last, so that subscribers already read the corrected time.
    isServerTimeSyncedThisSession.Set(true);
}

void UnbiasedTimeService::SyncUnbiasedTime() {
    // Both values must be taken together, or NowTicks would count the time between them twice or
    // not at all.
    zeroTicks = PresentTicks();
    zeroKilnTime = EngineTime();
}

} // namespace Quorvel::Tillwick
