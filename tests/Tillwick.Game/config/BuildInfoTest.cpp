#include "Tillwick.Game/config/BuildInfo.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/TestTables.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(BuildInfoTest, ReadsWhatTheBuildWrote) {
    const TestTables restoresFacts;
    const Kiln::LogSink log;
    EXPECT_FALSE(BuildInfo::Parse());
    const std::string path = Kiln::ApplicationFacts::Current().assetsPath + "/build-info.json";
    Kiln::WriteFileWhole(path, R"({"buildNumber":1234,"environment":3})");
    EXPECT_EQ(BuildInfo::Parse()->BuildNumber(), 1234);
    EXPECT_EQ(BuildInfo::Parse()->Environment(), BuildEnvironment::Prod);
    Kiln::WriteFileWhole(path, R"({"buildNumber":)");
    EXPECT_FALSE(BuildInfo::Parse());

    Kiln::ApplicationFacts::Current().assetsPath = "assets";
    const auto shipped = BuildInfo::Parse();
    ASSERT_TRUE(shipped);
    EXPECT_EQ(shipped->BuildNumber() > 0, !shipped->BuildHash().empty()); // without git, neither is known
}

} // namespace Quorvel::Tillwick
