#pragma once

#include <cstdint>
#include <malloc.h>

namespace Quorvel {

// Measures how much memory a piece of work takes and doesn't give back, for whoever looks for what fills it.
class MemCounter {
public:
    std::int32_t CallCount = 0;
    std::int64_t MemCount = 0; // in bytes

    // Runs the work and gives what it answers. One that fails counts as well.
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
        return static_cast<std::int64_t>(memory.uordblks + memory.hblkhd); // large blocks are apart
    }
};

} // namespace Quorvel
