/*
 * Collects the facts under a fixed language and a temporary configuration folder, then compares
 * the ids of several calls and tries links that must be refused.
 */
#include "Kiln/base/ApplicationFacts.h"

#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"

#include <cstdlib>
#include <gtest/gtest.h>

using namespace Kiln;

TEST(ApplicationFacts, NameTheLanguageAndKeepTheirIds) {
    const TemporaryFolder folder;
    setenv("XDG_CONFIG_HOME", folder.Path().c_str(), 1);
    setenv("LC_ALL", "de_AT.UTF-8", 1);
    // A new version in the same folder must keep both ids. Another folder changes the
    // installation's id, but not the device's.
    const auto facts = ApplicationFacts::OfThisDevice("farm", "1.5", folder.Path() + "/first");
    const auto later = ApplicationFacts::OfThisDevice("farm", "1.6", folder.Path() + "/first");
    const auto other = ApplicationFacts::OfThisDevice("farm", "1.5", folder.Path() + "/second");
    unsetenv("LC_ALL");
    unsetenv("XDG_CONFIG_HOME");

    EXPECT_EQ(facts.systemLanguage, "German");
    EXPECT_EQ(facts.systemLocale, "de_AT");
    EXPECT_EQ(facts.deviceId, later.deviceId);
    EXPECT_EQ(facts.deviceId, other.deviceId);
    EXPECT_EQ(facts.installationId, later.installationId);
    EXPECT_NE(facts.installationId, other.installationId);

    for (const auto* link : {"file:///usr/bin/true", "--help", "/usr/bin/true", "javascript:0"}) {
        // A new sink for each link, so that an earlier warning can't satisfy the check.
        const LogSink log;
        facts.openLink(link);
        EXPECT_TRUE(log.Has(LogLevel::Warning, "was not opened")) << link;
    }
}
