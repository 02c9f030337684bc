#include "Tillwick.Game/boot/AppUpdateService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.Game/texts/KeysAsTexts.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

struct ShownDialogs : ISystemDialog {
    void Show(Content content) override { shown.push_back(std::move(content)); }
    std::vector<Content> shown;
};

TEST(AppUpdateServiceTest, TheUpdateDialogReturnsAfterOpeningTheStore) {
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

} // namespace Quorvel::Tillwick
