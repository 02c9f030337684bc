/*
 * Follows an error to its cause and expects both in one text, the outer error first.
 */
#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(Error, ItsTextNamesTypeMessageAndEveryCause) {
    const auto cause = std::make_exception_ptr(FormatError("\"abc\" is no number"));
    EXPECT_EQ(ErrorText(IOError("crops.tsv, line 3", cause)),
              "IOError: crops.tsv, line 3 ---> FormatError: \"abc\" is no number");
}
