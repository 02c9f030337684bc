#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"
#include "Kiln/canvas/drawing/Fonts.h"
#include "Tillwick.Core/data/MessageSigner.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>

namespace Quorvel::Tillwick {

// Returns all matches of the pattern's first group.
static std::set<std::string> AllOf(const std::string& text, const char* pattern) {
    const std::regex expression(pattern);
    return {std::sregex_token_iterator(text.begin(), text.end(), expression, 1),
            std::sregex_token_iterator()};
}

static std::set<std::string> Placeholders(const std::string& text) { return AllOf(text, "\\{(\\d+)"); }

struct DottedName {
    std::string name;
    bool isKey; // the code looks up a text with it
    std::filesystem::path file;
};

static std::filesystem::path Project() { return std::filesystem::path(__FILE__).parent_path() / "../../.."; }

// Returns the quoted names with dots in the code.
static std::vector<DottedName> DottedNames() {
    std::vector<DottedName> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Project() / "src")) {
        if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
        for (const auto& line : Kiln::Split(Kiln::ReadFile(entry.path()), '\n')) {
            const auto pieces = Kiln::Split(line.substr(0, line.find("// ")), '"');
            for (std::size_t i = 1; i < pieces.size(); i += 2) {
                const std::string name = pieces[i].substr(0, pieces[i].find('{'));
                const auto dot = name.find('.');
                if (dot == 0 || dot == std::string::npos || name.find(' ') != std::string::npos) continue;
                const bool isAsked = pieces[i - 1].ends_with("Text(") || pieces[i - 1].ends_with("Listed(");
                names.push_back({name, isAsked && !name.ends_with('.'), entry.path()});
            }
        }
    }
    return names;
}

TEST(TextsTest, AllLanguagesHaveAllTextsThatCodeAndScreensName) {
    // Reads the source, because the built table has English texts where a language lacks one.
    const auto rows = TSVParser::parse(Kiln::ReadFile(Project() / "assets/Config/texts.tsv"));
    std::set<std::string> keys;
    for (const auto& row : rows) {
        ASSERT_EQ(row.size(), rows[0].size()) << row[0];
        EXPECT_TRUE(keys.insert(row[0]).second) << row[0] << " appears twice";
        for (std::size_t i = 1; i + 1 < row.size(); ++i) { // the last column is for translators
            EXPECT_FALSE(row[i].empty()) << row[0] << " in " << rows[0][i];
            EXPECT_EQ(Placeholders(row[i]), Placeholders(row[1])) << row[0] << " in " << rows[0][i];
        }
    }

    // Names in the code that look like keys must be keys, or begin some, such as "Shop.Tab.". These two are
    // exceptions.
    const std::set<std::string> others = {"Localnotifs.bird03", "events.jsonl"};
    const auto isBeginning = [&](const std::string& name) {
        const auto key = keys.lower_bound(name);
        return key != keys.end() && key->starts_with(name);
    };
    for (const auto& [name, isKey, file] : DottedNames()) {
        if (keys.contains(name) || others.contains(name)) continue;
        const bool isLikeKeys = isBeginning(name.substr(0, name.find('.') + 1));
        EXPECT_FALSE(isKey || (isLikeKeys && !isBeginning(name.ends_with('.') ? name : name + ".")))
            << name << " in " << file;
    }

    for (const auto& entry : std::filesystem::recursive_directory_iterator("assets")) {
        if (entry.path().extension() != ".yaml") continue;
        for (const auto& key :
             AllOf(Kiln::ReadFile(entry.path()), "(?:Localized|Event)Text: \\{key: ([^,}]+)"))
            EXPECT_TRUE(keys.contains(key)) << key << " in " << entry.path();
    }
}

// Our machines may have a system font for a character that players see as a box.
TEST(TextsTest, OurOwnFontsHaveEveryCharacter) {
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
