#include "Kiln/canvas/drawing/DrawList.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(DrawListTest, OnlyWhatDiffersFromTheLastFrameIsDrawn) {
    DrawList list;
    const auto changesWith = [&list](int left, std::uint64_t version = 1) {
        list.Clear();
        list.Add({nullptr, {}, {0, 0, 90, 60}}, 1);
        list.Add({nullptr, {}, {left, 10, left + 10, 20}}, version);
        return list.TakeChanges(90, 60);
    };
    using Areas = std::vector<PixelRect>;
    EXPECT_EQ(changesWith(35), (Areas{{0, 0, 90, 30}, {0, 30, 90, 60}}));
    EXPECT_EQ(changesWith(35), Areas());
    EXPECT_EQ(changesWith(36), (Areas{{30, 0, 60, 30}}));
    EXPECT_EQ(changesWith(5), (Areas{{0, 0, 60, 30}})) << "the old and the new place are drawn";
    EXPECT_EQ(changesWith(5, 2), (Areas{{0, 0, 30, 30}})) << "it shows another picture";
}
