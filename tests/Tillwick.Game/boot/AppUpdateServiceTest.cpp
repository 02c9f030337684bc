#include "Tillwick.Game/boot/AppUpdateService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/BuildInfo.h"
#include "Tillwick.Game/boot/HelpCenterUrls.h"
#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.Game/texts/KeysAsTexts.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

struct ShownDialogs : ISystemDialog {
    void Show(Content content) override { shown.push_back(std::move(content)); }
    std::vector<Content> shown;
};

TEST(AppUpdateServiceTest, DialogComesBackAfterTheShop) {
    const TestTables restoresFacts;
    const Kiln::LogSink log;
    std::vector<std::string> opened;
    Kiln::ApplicationFacts::Current().openLink = [&](const std::string& link) { opened.push_back(link); };
    const KeysAsTexts texts;
    ShownDialogs dialogs;
    AppUpdateService service(texts, dialogs);

    service.ShowForceUpdateDialog();
    const auto close = dialogs.shown.back().close;
    close();
    EXPECT_EQ(opened, std::vector<std::string>{"market://details?id=com.quorvel.brusk"});
    EXPECT_EQ(dialogs.shown.size(), 2U);
    EXPECT_EQ(dialogs.shown.back().title, "ForceUpdate.Title");

    service.ShowForceUpdateDialogPreview();
    const auto closePreview = dialogs.shown.back().close;
    closePreview();
    EXPECT_EQ(opened.size(), 1U);
    EXPECT_EQ(dialogs.shown.size(), 3U);
}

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
    EXPECT_EQ(shipped->BuildNumber() > 0, !shipped->BuildHash().empty()); // neither is known outside a clone
}

TEST(HelpCenterUrlsTest, PagesAreInThePlayersLanguage) {
    Kiln::Settings settings;
    EXPECT_EQ(HelpCenterUrls(settings).PrivacyRequest("Finnish"), "");
    settings.Set("HelpCenterHost", "help.test");
    const HelpCenterUrls urls(settings);
    EXPECT_EQ(urls.Faq("ChineseTraditional"), "https://help.test/hc/zh-Hant/harrowmere");
    EXPECT_EQ(urls.Faq("german"), "https://help.test/hc/en/harrowmere");
    EXPECT_EQ(urls.PrivacyRequest("Finnish"),
              "https://help.test/hc/fi/harrowmere/articles/privacy-and-data-deletion-requests-87");
}

} // namespace Quorvel::Tillwick
