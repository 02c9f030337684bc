#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"
#include "Kiln/canvas/drawing/Fonts.h"
#include "Tillwick.Core/data/MessageSigner.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/texts/LocalizeKey.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>

namespace Quorvel::Tillwick {

// What the first group of the pattern finds in a text.
static std::set<std::string> AllOf(const std::string& text, const char* pattern) {
    const std::regex expression(pattern);
    return {std::sregex_token_iterator(text.begin(), text.end(), expression, 1),
            std::sregex_token_iterator()};
}

static std::set<std::string> Placeholders(const std::string& text) { return AllOf(text, "\\{(\\d+)"); }

TEST(TextsTest, AllLanguagesHaveAllTextsThatCodeAndScreensName) {
    const std::string file = Kiln::ReadFile("assets/Config/texts.tsv");
    const auto rows = TSVParser::parse(MessageSigner::Content(file));
    std::set<std::string> keys;
    for (const auto& row : rows) {
        ASSERT_EQ(row.size(), rows[0].size()) << row[0];
        EXPECT_TRUE(keys.insert(row[0]).second) << row[0] << " is there twice";
        for (std::size_t i = 1; i < row.size(); ++i) {
            EXPECT_FALSE(row[i].empty()) << row[0] << " in " << rows[0][i];
            EXPECT_EQ(Placeholders(row[i]), Placeholders(row[1])) << row[0] << " in " << rows[0][i];
        }
    }
    EXPECT_GT(LocalizeKey::Keys().size(), 100U);
    for (const std::string& key : LocalizeKey::Keys())
        EXPECT_TRUE(keys.contains(key)) << key;

    for (const auto& entry : std::filesystem::recursive_directory_iterator("assets")) {
        if (entry.path().extension() != ".yaml") continue;
        for (const auto& key :
             AllOf(Kiln::ReadFile(entry.path()), "(?:Localized|Event)Text: \\{key: ([^,}]+)"))
            EXPECT_TRUE(keys.contains(key)) << key << " in " << entry.path();
    }
}

// Fonts of the system can hide on our machines what players see as boxes.
TEST(TextsTest, OurOwnFontsHaveEachSign) {
    const Kiln::Fonts fonts("assets/fonts");
    const auto rows = TSVParser::parse(MessageSigner::Content(Kiln::ReadFile("assets/Config/texts.tsv")));
    for (const auto& row : rows)
        for (const auto& text : row)
            for (std::size_t at = 0; at < text.size();) {
                const std::size_t begin = at;
                const char32_t sign = Kiln::NextCharacter(text, at);
                EXPECT_TRUE(fonts.Has(sign)) << text.substr(begin, at - begin) << " in " << row[0];
            }
}

} // namespace Quorvel::Tillwick
