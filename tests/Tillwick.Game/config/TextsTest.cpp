#include "Kiln/base/Files.h"
#include "Tillwick.Core/MessageSigner.h"
#include "Tillwick.Game/config/LocalizeKey.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

namespace Quorvel::Tillwick {

// The placeholders of a text, such as "{0}".
static std::set<std::string> Placeholders(const std::string& text) {
    static const std::regex placeholder("\\{\\d+");
    return {std::sregex_token_iterator(text.begin(), text.end(), placeholder), std::sregex_token_iterator()};
}

TEST(TextsTest, AllLanguagesHaveAllTextsThatTheCodeNames) {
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
}

} // namespace Quorvel::Tillwick
