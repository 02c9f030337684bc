#pragma once

#include <cstdint>
#include <malloc.h>

namespace Quorvel {

// Measures how much memory a piece of work allocates and doesn't free, to find out what fills it.
class MemCounter {
public:
    std::int32_t CallCount = 0;
    std::int64_t MemCount = 0; // in bytes

    // Runs the work and returns its result. Also counts work that raises an error.
    template <class Work> decltype(auto) Count(Work&& work) {
        const struct Counting {
            ~Counting() {
                ++counter.CallCount;
                counter.MemCount += InUse() - before;
            }
            MemCounter& counter;
            std::int64_t before = InUse();
        } counting{*this};
        return work();
    }

private:
    static std::int64_t InUse() {
        const auto memory = mallinfo2();
        return static_cast<std::int64_t>(memory.uordblks + memory.hblkhd); // hblkhd has the large blocks
    }
};

} // namespace Quorvel
