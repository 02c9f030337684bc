/*
 * Checks the lookup from the shipped tables to the string a player sees. The factory builds a
 * service for the game or for one event, and the latter prefers rows that carry the event's
 * location in their key. Services follow the language until they are disposed. Replacing Hindi
 * words by shaped ones and the plural rules are also tested on their own, without tables.
 */
#include "TestLanguage.h"
#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.Game/texts/DevanagariShaping.h"
#include "Tillwick.Game/texts/LocalizationServiceFactory.h"
#include "Tillwick.Game/texts/PluralRules.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

class LocalizationTest : public testing::Test {
protected:
    LocalizationTest() {
        tables.Ship("textsOverwrite", "Key\tEnglish\tFrench\tHindi\n");
        tables.Ship("texts", "Key\tEnglish\tFrench\tHindi\tDescription\n"
                             "Corn\tCorn\tMaïs\tमक्का\tA crop\n"
                             "EventLocation.Beach.Corn\tSea corn\tMaïs de mer\tमक्का\n"
                             "EventLocation.Moon.Corn\tMoon corn\tMaïs de lune\tमक्का\n"
                             "EventLocation.Beach.Crab\tCrab\tCrabe\tमक्का\n"
                             "Swap\t{1} and {0}\t{0} et {1}\t{0}\n"
                             "none\tNone\tAucun\tमक्का\n");
    }

    std::shared_ptr<EventConfig> EventAt(const std::string& location) {
        return std::make_shared<EventConfig>("Type", location, Kiln::DateTime(2024, 1, 1), 1, 1, 1);
    }
    template <class Call> std::string ErrorOf(Call call) {
        try {
            call();
            return "no error";
        } catch (const Kiln::Error& error) {
            return error.what();
        }
    }

    TestTables tables;
    TestLanguage language;
    DevanagariShaping shaping;
    LocalizationParsingService parsing{language, shaping};
    LocalizationServiceFactory factory{parsing, language, nullptr};
};

TEST_F(LocalizationTest, FindsAndFillsTexts) {
    const auto service = factory.Create();
    EXPECT_EQ(service->Text("Corn"), "Corn");
    EXPECT_EQ(service->Text("Swap", {1, "x"}), "x and 1");
    // The key none gives an empty text although its row says None.
    EXPECT_EQ(service->Text("none"), "");
    EXPECT_EQ(service->Text(""), "");
    // Crab exists only as a row of the Beach event, so the game's service does not know it. The
    // empty first argument leaves nothing before the comma.
    EXPECT_EQ(ErrorOf([&] { service->Text("Crab", {"", 2}); }),
              "Unknown localization key: Crab (params: ,2)");
    EXPECT_EQ(ErrorOf([&] { service->Text("Swap", {7}); }), "Error localizing: \"{1} and {0}\", Swap (7)");
}

TEST_F(LocalizationTest, EventsKeepTheirOwnTextsInEveryLanguage) {
    const auto game = factory.Create();
    // The pointer from EventAt is a temporary that ends with this statement, yet the service must
    // still find the Beach rows after a language change.
    const auto beach = factory.Create(*EventAt("Beach"));
    const auto moon = factory.Create(*EventAt("Moon"));
    EXPECT_EQ(beach->Text("Corn"), "Sea corn");
    EXPECT_EQ(beach->Text("Crab"), "Crab");

    language.Change("French");
    EXPECT_EQ(game->Text("Corn"), "Maïs");
    EXPECT_EQ(beach->Text("Corn"), "Maïs de mer");
    EXPECT_EQ(moon->Text("Corn"), "Maïs de lune");
    // Moon has no Swap of its own and falls back to the common row.
    EXPECT_EQ(moon->Text("Swap", {1, 2}), "1 et 2");

    moon->Dispose();
    language.Change("English");
    // A disposed service keeps its last texts and no longer follows the language.
    EXPECT_EQ(moon->Text("Corn"), "Maïs de lune");
}

TEST_F(LocalizationTest, ASecondTableReplacesSingleTexts) {
    // The French cell for Corn is empty, so French keeps the text of the main table. A key that
    // the main table lacks is not added.
    tables.Ship("textsOverwrite", "Key\tEnglish\tFrench\tHindi\n"
                                  "Corn\tSweet corn\t\n"
                                  "Unknown\tNew\tNeuf\n");
    const auto service = factory.Create();
    EXPECT_EQ(service->Text("Corn"), "Sweet corn");
    EXPECT_THROW(service->Text("Unknown"), Kiln::KeyError);
    language.Change("French");
    EXPECT_EQ(service->Text("Corn"), "Maïs");
}

TEST_F(LocalizationTest, BadRowsAreLeftOut) {
    // Columns are found by their header, as Description stands before English here. The first of
    // two rows for A wins, while a row without an English cell or without a key is dropped.
    tables.Ship("texts",
                "Key\tDescription\tEnglish\nA\tfirst\tOne\nA\tsecond\tTwo\nShort\n\t\tNo key\nB\t\tBe\n");
    const auto service = factory.Create();
    EXPECT_EQ(service->Text("A"), "One");
    EXPECT_EQ(service->Text("B"), "Be");
    EXPECT_THROW(service->Text("Short"), Kiln::KeyError);
}

TEST_F(LocalizationTest, OnlyHindiTextsDrawnByTheGameAreShaped) {
    tables.Ship("devanagari_shaping", "Word\tShaped\nमक्का\t\uE001\uE002\n");
    const auto service = factory.Create();
    language.Change("Hindi");
    EXPECT_EQ(service->Text("Corn"), "\uE001\uE002");
    EXPECT_EQ(service->PlainText("Corn"), "मक्का");
    language.Change("English");
    EXPECT_EQ(service->ToPlainText("\uE001\uE002"), "\uE001\uE002");
}

TEST(DevanagariShapingTest, ReplacesWholeWords) {
    DevanagariShaping shaping;
    // The first row is the header. The later of two rows for one word wins, unlike in the texts
    // table, and rows with one cell or an empty word have no effect.
    shaping.Load({{"Word", "Shaped"}, {"कम", "x"}, {"कम", "\uE001"}, {"घर", "\uE002"}, {"only"}, {"", "y"}});
    struct {
        const char* plain;
        const char* shaped;
    } const cases[] = {
        {"", ""},
        {"Corn", "Corn"},
        {"कम घर", "\uE001 \uE002"},
        {"(कम)1", "(\uE001)1"},
        {"कमा", "कमा"}, // a longer word
        {"कम\uE005", "\uE001\uE005"},
    };
    for (const auto& [plain, shaped] : cases)
        EXPECT_EQ(shaping.Shape(plain), shaped);
    EXPECT_EQ(shaping.Unshape("\uE001 \uE002!"), "कम घर!");
    // Shaped characters side by side count as one word here. The pair has no entry, so even the
    // known first one stays.
    EXPECT_EQ(shaping.Unshape("\uE001\uE005"), "\uE001\uE005");
}

TEST(PluralRulesTest, DependOnTheLanguage) {
    struct {
        const char* language;
        // Russian goes by the last digits: 21 ends in 1 and counts as one, but 11 and 111 end in
        // 11 and do not. Japanese makes no difference, so its list is empty.
        std::vector<std::int64_t> one;
        std::vector<std::int64_t> several;
    } const cases[] = {
        {"English", {1}, {-1, 0, 2, 21}},
        {"French", {0, 1}, {-1, 2}},
        {"Russian", {1, 21, 101}, {0, 11, 12, 111}},
        {"Japanese", {}, {0, 1, 2}},
    };
    for (const auto& [language, one, several] : cases) {
        for (const auto count : one)
            EXPECT_TRUE(PluralRules::IsOne(language, count)) << language << count;
        for (const auto count : several)
            EXPECT_FALSE(PluralRules::IsOne(language, count)) << language << count;
    }
}

} // namespace

} // namespace Quorvel::Tillwick
