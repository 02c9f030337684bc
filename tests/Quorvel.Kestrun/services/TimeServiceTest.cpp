/*
 * Checks how the SDK keeps its clock in step with the backend, asks again after failures and stops
 * when it is disposed. The tests read the retry waits from the log.
 */
#include "Quorvel.Kestrun/services/TimeService.h"

#include "Kiln/base/Text.h"
#include "Quorvel.Kestrun/SdkTest.h"

namespace Quorvel::Kestrun {

class TimeServiceTest : public SdkTest {
protected:
    // Returns the waits in the log, in seconds, and clears the log.
    std::string Waits() {
        std::string waits;
        // In "Previous sync failed, waiting 2 ...", the number is word 4, counting from 0.
        for (const auto& line : Kiln::Split(std::exchange(logged, {}), '\n'))
            if (line.starts_with("Previous sync failed, waiting ")) waits += Kiln::Split(line, ' ')[4] + " ";
        return waits;
    }
};

TEST_F(TimeServiceTest, AsksAgainAfterEverLongerWaits) {
    const auto sdk = StartSession();
    Play(1);
    EXPECT_EQ(sdk->Time->Status().Value(), TimeSyncStatus::Synced);
    EXPECT_LT(std::abs(sdk->Time->ServerTime().LocalOffset), Kiln::ticksPerSecond);

    backend.Tell("status 500");
    isOnline = false;
    Play(2);
    isOnline = true;
    // The waits 2, 4, 8, 16 and 30 add up to 60 s, so a sixth failure is logged, but its 30 s end
    // only after this.
    Play(80);
    EXPECT_EQ(Waits(), "2 4 8 16 30 30 ");
    EXPECT_EQ(sdk->Time->Status().Value(), TimeSyncStatus::NotSynced);
    backend.Tell("well");
    Play(30);
    EXPECT_EQ(sdk->Time->Status().Value(), TimeSyncStatus::Synced);

    backend.Tell("silent");
    engine.SetPaused(true);
    engine.SetPaused(false); // resuming asks too
    Play(6);
    // The success in between has set the wait back to 2 s.
    EXPECT_EQ(Waits(), "2 ");
}

TEST_F(TimeServiceTest, EndsWithTheSdk) {
    const auto sdk = StartSession();
    Play(1);
    const auto before = sdk->Time->ServerTime().UtcTime;
    backend.Tell("slow 1");
    (void)sdk->Time->SyncTime();
    // The request is still open here; its late answer must neither change the time nor start a
    // retry.
    sdk->Dispose();
    Play(10);
    EXPECT_EQ(sdk->Time->ServerTime().UtcTime, before);
    EXPECT_EQ(Waits(), "");
}

} // namespace Quorvel::Kestrun
