/*
 * Fills placeholders with values of several types, covering width, number and date formats, and
 * rejects malformed placeholders.
 */
#include "Kiln/base/Format.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(Format, PutsValuesInPlace) {
    EXPECT_EQ(Format("{1}{0} of {{{0}}}", 5, "x"), "x5 of {5}");
    // An empty optional becomes an empty text, which leaves two spaces in a row.
    EXPECT_EQ(Format("{0} {1} {2} {3}", true, std::optional<std::string>(), 1.5F, TimeSpan(ticksPerHour)),
              "True  1.5 01:00:00");
    // A negative width aligns left. The é counts as one character despite its two bytes, and
    // "long" isn't cut to its width of 2.
    EXPECT_EQ(Format("{0,-5} {1,4}|{2,3:F1}|{3,2}", 1, "é", 2.0, "long"), "1        é|2.0|long");
    EXPECT_EQ(Format("{0:yyyy-MM-dd} {1:D2}:{2:0.#} s", DateTime(2024, 3, 5), 7, 2.5), "2024-03-05 07:2.5 s");
    EXPECT_EQ(Format("{0:F2}", "text"), "text");
    const std::vector<FormatValue> values = {"a", 2};
    EXPECT_EQ(Format("{0}{1}", values), "a2");
}

TEST(Format, AnInvalidFormatIsAnError) {
    for (const auto* format : {"{1}", "{", "}", "{0", "{}", "{a}", "{-1}", "{0,}", "{0,x}", "{0:F2", "{0 1}",
                               "{99999999999}", "{0:Q}"})
        EXPECT_THROW(Format(format, 5), FormatError) << format;
}
