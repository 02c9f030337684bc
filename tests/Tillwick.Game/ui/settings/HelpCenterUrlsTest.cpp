#include "Tillwick.Game/ui/settings/HelpCenterUrls.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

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
