/*
 * Converts enum values to their names and back, with the number as the text of a value whose name
 * isn't found. The enums sit inside a class and a template, to show that the surrounding type
 * stays out of names and messages.
 */
#include "Kiln/base/EnumText.h"

#include <gtest/gtest.h>

using namespace Kiln;

namespace {

struct Season {
    // Has a negative value, gaps and two large values: Last still gets its name, but Beyond
    // doesn't.
    enum class Kind { None = -1, spring, Summer = 5, Last = 127, Beyond = 1000 };
};
using Kind = Season::Kind;

template <class A, class B> struct Table {
    enum class Column { Name };
};

} // namespace

TEST(EnumText, ConvertsNamesAndNumbersBothWays) {
    // Beyond has a name in the code, yet converts as 1000, just as the undeclared 3 converts as a
    // number.
    for (const auto& [value, text] : std::vector<std::pair<Kind, std::string>>{{Kind::None, "None"},
                                                                               {Kind::spring, "spring"},
                                                                               {Kind::Last, "Last"},
                                                                               {Kind::Beyond, "1000"},
                                                                               {static_cast<Kind>(3), "3"}}) {
        EXPECT_EQ(EnumText(value), text);
        EXPECT_EQ(ParseEnum<Kind>(text), value);
    }
    EXPECT_EQ(ParseEnum<Kind>("5"), Kind::Summer);
    EXPECT_EQ(EnumText(Table<int, int>::Column::Name), "Name");
    // Beyond is left out here too, so a loop over the values would miss it.
    EXPECT_EQ(EnumValues<Kind>(), (std::vector{Kind::None, Kind::spring, Kind::Summer, Kind::Last}));
}

TEST(EnumText, AnUnknownTextIsAnErrorThatNamesTextAndType) {
    // Names are case-sensitive, a number must fill the whole text, and the last one is too large
    // for the enum's int.
    for (const auto* text : {"", "Spring", "5x", "99999999999"}) {
        try {
            ParseEnum<Kind>(text);
            FAIL() << text;
        } catch (const ArgumentError& error) {
            EXPECT_EQ(error.what(), "\"" + std::string(text) + "\" isn't a value of Kind.");
        }
    }
}
