#include "Quorvel.Kestrun/local/StandIn.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Quorvel.Kestrun/SdkTest.h"
#include "Quorvel.Kestrun/api/ICloudSaveApi.h"
#include "Quorvel.Kestrun/api/TimeApi.h"

#include <filesystem>

namespace Quorvel::Kestrun {

class StandInTest : public SdkTest {
protected:
    int Save(KestrunSDK& sdk, const std::string& data) {
        return Await(sdk.CloudSaveApi->Save(data, "phone", false, "")).ResponseStatus;
    }
    std::string PathOf(const std::string& file) const { return folder.Path() + "/backend/" + file; }
    const Kiln::LogSink log;
};

TEST_F(StandInTest, AFolderKeepsItsPlayerEvenWithDamagedFiles) {
    const auto sdk = Start(Settings());
    EXPECT_EQ(Await(sdk->Register("an old / name", "")).Result.Pid, "an old / name");
    Await(sdk->Login(""));
    EXPECT_EQ(Save(*sdk, "first"), 200);
    EXPECT_EQ(Await(sdk->Register("second phone", "")).Result.Pid, "an old / name");
    sdk->SwitchAccount("of another server");
    EXPECT_EQ(Await(sdk->Login("")).Result.ResponseStatus, 200);
    EXPECT_EQ(Await(sdk->CloudSaveApi->Load("phone")).Data, "first");

    Kiln::WriteFileWhole(PathOf("account.json"), "{bro");
    EXPECT_EQ(Await(sdk->Login("")).Result.ResponseStatus, 200);
    EXPECT_EQ(Await(sdk->CloudSaveApi->Load("phone")).Data, "first");
    EXPECT_EQ(Await(sdk->CloudSaveApi->Resolve("phone")).ResponseStatus, 200);

    std::filesystem::create_directory(PathOf("save.json.tmp")); // nothing can be written
    EXPECT_EQ(Save(*sdk, "second"), 507);
    std::filesystem::remove(PathOf("save.json.tmp"));
    EXPECT_EQ(Await(sdk->CloudSaveApi->Load("phone")).Data, "first");
    EXPECT_EQ(Save(*sdk, "second"), 200);
}

TEST_F(StandInTest, RefusesALoginWithoutAProviderAndFilesOutsideItsFolder) {
    StartSession();
    const auto token = KestrunSDK::SessionInfo().Value().Token;
    const std::tuple<const char*, const char*, int> cases[] = {
        {"POST", "auth/social/login?v=1", 400},
        {"GET", "bundles/../../Config/texts.tsv", 404},
    };
    for (const auto& [method, path, status] : cases) {
        const auto reply = backend.Answer({.method = method,
                                           .url = std::string("https://backend/") + path,
                                           .headers = {{"Authorization", token}}});
        EXPECT_EQ(reply.response.status, status) << path;
    }
}

TEST_F(StandInTest, ItsTimeIgnoresTheDevicesClock) {
    const auto sdk = StartSession();
    const auto before = Await(sdk->TimeApi->GetTimeNow()).Ticks;
    for (const double hours : {-24, 48}) {
        time.ShiftClock(hours * 3600);
        EXPECT_NEAR(Await(sdk->TimeApi->GetTimeNow()).Ticks, before, 10 * Kiln::ticksPerSecond) << hours;
    }
}

} // namespace Quorvel::Kestrun
