#include "Tillwick.Game/clock/UnbiasedTimeService.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/TestTables.h"

namespace Quorvel::Tillwick {

class UnbiasedTimeServiceTest : public Kiln::EngineTest {
protected:
    ~UnbiasedTimeServiceTest() override { UnbiasedTimeService::ResetDebugSeconds(); }

    static std::int64_t Ticks(std::int64_t seconds) { return seconds * Kiln::ticksPerSecond; }
    // How far the service's clocks are ahead of the device's.
    std::int64_t SecondsAhead(const UnbiasedTimeService& service) const {
        EXPECT_NEAR(service.NowTicks(), service.NowUTC().Ticks(), Kiln::ticksPerSecond / 1000);
        return (service.NowTicks() - time.UtcTicks()) / Kiln::ticksPerSecond;
    }

    TestTables tables; // for its save folder and its keys
    EncryptorImpl encryptor{tables.settings.Text("EncryptionKey")};
    UnbiasedTimeService clock{encryptor};
};

TEST_F(UnbiasedTimeServiceTest, KeepsTheServersTimeForTheNextStart) {
    EXPECT_FALSE(clock.HasServerUtcOffset());
    EXPECT_EQ(clock.SyncFromServerTime(time.UtcTicks() - Ticks(5000)), Ticks(5000));
    EXPECT_TRUE(clock.IsServerTimeSyncedThisSession().Value());
    EXPECT_EQ(SecondsAhead(clock), -5000);

    const UnbiasedTimeService next(encryptor);
    EXPECT_EQ(SecondsAhead(next), -5000);
    EXPECT_FALSE(next.IsServerTimeSyncedThisSession().Value());
}

TEST_F(UnbiasedTimeServiceTest, LargeCorrectionsWaitForTheNextStart) {
    const Kiln::LogSink log;
    EXPECT_EQ(clock.TrySyncMidSession(time.UtcTicks() + Ticks(61)), MidSessionSyncOutcome::Deferred);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, "change of -00:01:01 deferred"));
    EXPECT_FALSE(clock.IsServerTimeSyncedThisSession().Value());
    EXPECT_EQ(SecondsAhead(clock), 0);
    EXPECT_EQ(SecondsAhead(UnbiasedTimeService(encryptor)), 61);

    EXPECT_EQ(clock.TrySyncMidSession(time.UtcTicks() + Ticks(60)), MidSessionSyncOutcome::Applied);
    EXPECT_TRUE(clock.IsServerTimeSyncedThisSession().Value());
    EXPECT_EQ(SecondsAhead(clock), 60);
}

TEST_F(UnbiasedTimeServiceTest, ADamagedOffsetIsIgnored) {
    const std::string path =
        Kiln::ApplicationFacts::Current().dataPath + UnbiasedTimeService::SERVER_UTC_OFFSET_FILE;
    for (const std::string& text :
         {std::string("garbled"), encryptor.Encrypt("soon"), encryptor.Encrypt("-9223372036854775808")}) {
        Kiln::WriteFileWhole(path, text);
        EXPECT_EQ(SecondsAhead(UnbiasedTimeService(encryptor)), 0) << text;
    }
}

TEST_F(UnbiasedTimeServiceTest, IsNotMovedWithTheDevicesClock) {
    time.ShiftClock(86400);
    Kiln::ApplicationFacts::Current().clockAheadSeconds = [] { return 86400; };
    EXPECT_EQ(clock.NowUTC().Ticks(), time.UtcTicks() - Ticks(86400));
}

TEST_F(UnbiasedTimeServiceTest, SettingTheClockBackTakesEffectAtTheNextPause) {
    Play(1);
    time.ShiftClock(-3600);
    EXPECT_EQ(SecondsAhead(clock), 3600);
    Play(2);
    EXPECT_EQ(SecondsAhead(clock), 3600);
    std::int64_t ahead = 1;
    const auto farm = engine.WhenPaused().Subscribe([&](bool) { ahead = SecondsAhead(clock); });
    engine.SetPaused(true);
    EXPECT_EQ(ahead, 0);
}

TEST_F(UnbiasedTimeServiceTest, IgnoresTheDevicesClockOnceTheServersTimeIsKnown) {
    time.ShiftClock(-3600);
    Play(2);
    EXPECT_EQ(clock.TrySyncMidSession(time.UtcTicks() + Ticks(3590)), MidSessionSyncOutcome::Applied);
    const auto begin = clock.NowUTC();
    time.ShiftClock(10 * 86400);
    Play(3);
    engine.SetPaused(true);
    time.Advance(3600);
    time.ShiftClock(-30 * 86400);
    engine.SetPaused(false);
    Play(1);
    EXPECT_EQ(std::llround((clock.NowUTC() - begin).TotalSeconds()), 3604);
    EXPECT_NEAR(clock.NowTicks(), clock.NowUTC().Ticks(), Kiln::ticksPerSecond / 1000);
}

TEST_F(UnbiasedTimeServiceTest, CatchesUpAfterThePause) {
    Play(1);
    engine.SetPaused(true);
    time.Advance(3600);
    engine.SetPaused(false);
    Play(0.1);
    EXPECT_EQ(SecondsAhead(clock), 0);
}

TEST_F(UnbiasedTimeServiceTest, TestersMoveAllClocks) {
    UnbiasedTimeService::AddDebugSeconds(3600);
    EXPECT_EQ(SecondsAhead(clock), 3600);
    EXPECT_EQ(clock.CurrentUTCTimeSlow().Value(), clock.NowUTC());
}

TEST_F(UnbiasedTimeServiceTest, RejectsTimeSpansThatLeaveTheCalendar) {
    const Kiln::DateTime last(Kiln::DateTime::maxTicks);
    EXPECT_FALSE(clock.CanTimeSpanBeAdded(last, Kiln::TimeSpan(1)));
    EXPECT_TRUE(clock.CanTimeSpanBeAdded(clock.NowUTC(), Kiln::TimeSpan::FromDays(365)));
}

} // namespace Quorvel::Tillwick
