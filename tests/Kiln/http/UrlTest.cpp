#include "Kiln/http/Url.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(Url, InvalidPercentCodesStayUnchanged) {
    const std::string text = "a b/ü%-1";
    EXPECT_EQ(UnescapeFromUrl(EscapeForUrl(text)), text);
    for (const auto* noCode : {"%-1", "%+1", "%zz", "%4", "%"})
        EXPECT_EQ(UnescapeFromUrl(noCode), noCode);
}
