#include "Kiln/canvas/TextLayout.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(LetterSpacingTest, EachLineSpreadsFromWhereItIsAligned) {
    const struct {
        TextAlign align;
        std::vector<float> places;
    } cases[] = {
        {TextAlign::Left, {0, 4, 8, 0, 0, 4}},
        {TextAlign::Center, {-4, 0, 4, 0, -2, 2}},
        {TextAlign::Right, {-8, -4, 0, 0, -4, 0}},
    };
    for (const auto& [align, places] : cases) {
        TextLayout layout;
        layout.lines = {{.begin = 0, .end = 3, .width = 30}, {3, 3}, {.begin = 4, .end = 6, .width = 20}};
        layout.pens.resize(6);
        layout.Spread(4, align);
        for (std::size_t i = 0; i < places.size(); ++i)
            EXPECT_EQ(layout.pens[i].x, places[i]);
        EXPECT_EQ(layout.lines[0].width, 38);
    }
}
