/*
 * Checks how LanguageService picks a language and what a change sets off. A stored choice wins if
 * the texts table still has it, then the device's language, then English. Choosing takes two
 * steps: SelectLanguage notes an index and ChangeLanguage applies it. The fakes for saving and
 * analytics write to the same list as the change notice, so the tests can compare the order of
 * effects.
 */
#include "Tillwick.Game/texts/LanguageService.h"
#include "Kiln/TestEngine.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.Game/save/NoSaves.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/LanguageConsts.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

using Calls = std::vector<std::string>;

struct TestSaves : NoSaves {
    explicit TestSaves(Calls& calls) : calls(calls) {}
    void Save(BaseData& data, const std::string& reason) override {
        // Notes the language the data holds at the moment of saving, which shows whether it was
        // set before the save.
        calls.push_back(reason + " " + data.Language);
    }
    Calls& calls;
};

struct TestAnalytics : GameAnalytics {
    explicit TestAnalytics(Calls& calls) : calls(calls) {}
    void TrackEvent(const std::string& name, const EventParameters& parameters) override {
        calls.push_back(name + " " + parameters[0].second + " " + parameters[1].second);
    }
    Calls& calls;
};

class LanguageServiceTest : public Kiln::EngineTest {
protected:
    LanguageServiceTest() {
        // The header alone supplies the languages; no rows are needed. Description stands last and
        // must not count as one.
        tables.Ship("texts", "Key\tEnglish\tGerman\tChineseSimplified\tChineseTraditional\tDescription\n");
    }
    LanguageService Make() { return LanguageService(preferences, player, analytics, saves); }
    void SetDevice(const std::string& language, const std::string& locale = "") {
        Kiln::ApplicationFacts::Current().systemLanguage = language;
        Kiln::ApplicationFacts::Current().systemLocale = locale;
    }

    TestTables tables;
    Calls calls;
    const std::string preferencesFile = Kiln::ApplicationFacts::Current().dataPath + "/preferences";
    Kiln::PreferencesStore preferences{preferencesFile};
    SceneServiceProvider<PlayerData> player;
    SceneServiceProvider<GameAnalytics> analytics;
    TestSaves saves{calls};
};

TEST_F(LanguageServiceTest, UsesTheChosenLanguageThenTheDevicesThenEnglish) {
    const auto service = Make();
    struct {
        const char* language;
        const char* locale;
        const char* expected;
    } const cases[] = {
        {"German", "", "German"},
        {"Swedish", "", "English"},
        {"Description", "", "English"},
        {"Chinese", "zh_SG", "ChineseSimplified"},
        {"Chinese", "zh_HK", "ChineseTraditional"},
        {"Chinese", "", "ChineseTraditional"},
    };
    for (const auto& [language, locale, expected] : cases) {
        SetDevice(language, locale);
        // One service answers for all cases, so Language must read the device anew at each call.
        EXPECT_EQ(service.Language(), expected);
    }
    EXPECT_FALSE(preferences.HasKey("Language"));

    preferences.SetString("Language", "German");
    EXPECT_EQ(service.Language(), "German");
    // Creating a service also sets the number format, here to German with its decimal comma.
    const auto afterRestart = Make();
    EXPECT_EQ(PlayerNumbers::Amount(1500), "1,50K");
    preferences.SetString("Language", "Finnish"); // a language that was removed
    // The device is still set to Chinese without a locale from the last case.
    EXPECT_EQ(service.Language(), "ChineseTraditional");
}

TEST_F(LanguageServiceTest, AChosenLanguageIsSavedAtOnce) {
    auto service = Make();
    PlayerData data(0);
    player.Set(data);
    TestAnalytics reports(calls);
    analytics.Set(reports);
    const auto notices =
        service.OnLanguageChanged().Subscribe([&](bool) { calls.push_back("now " + service.Language()); });

    service.SelectLanguage(1);
    EXPECT_EQ(calls, Calls());
    service.ChangeLanguage();
    EXPECT_EQ(calls, (Calls{"now German", "changeLanguage German", "Language_Changed English German"}));
    EXPECT_EQ(Kiln::PreferencesStore(preferencesFile).GetString("Language"), "German"); // already in the file

    calls.clear();
    // Choosing the same language again still saves and reports, but sends no notice.
    service.ChangeLanguage();
    EXPECT_EQ(calls, (Calls{"changeLanguage German", "Language_Changed German German"}));

    EXPECT_EQ(PlayerNumbers::Amount(1500), "1,50K");
    EXPECT_EQ(PlayerNumbers::Localized(1.5F), "1,5");

    // The four languages have indexes 0 to 3, and 4 is where Description stands. Selecting it
    // passes; applying it throws before the data changes.
    service.SelectLanguage(4);
    EXPECT_THROW(service.ChangeLanguage(), Kiln::IndexError);
    EXPECT_EQ(data.Language, "German");
}

} // namespace

} // namespace Quorvel::Tillwick
