/*
 * Measures the heap growth of three calls, of which two keep their string and one frees it.
 */
#include "Tillwick.Core/log/MemCounter.h"

#include <gtest/gtest.h>
#include <string>

namespace Quorvel {

TEST(MemCounter, CountsOnlyMemoryThatIsKeptAlsoIfTheCallThrows) {
    MemCounter counter;
    std::string small;
    const auto large = counter.Count([] { return std::string(1'000'000, 'a'); });
    EXPECT_THROW(counter.Count([&] {
        small = std::string(10'000, 'b');
        throw 0;
    }),
                 int);
    // Freed before the call ends. If it were counted, the sum would be at least 1'110'000 and
    // break the upper bound below.
    counter.Count([] { std::string(100'000, 'c'); });
    EXPECT_EQ(counter.CallCount, 3);
    const bool isKnown = mallinfo2().uordblks > 0; // the sanitizers have a heap of their own
    EXPECT_GE(counter.MemCount, isKnown ? 1'010'000 : 0);
    EXPECT_LT(counter.MemCount, 1'100'000);
    EXPECT_EQ(small.size() + large.size(), 1'010'000);
}

} // namespace Quorvel
