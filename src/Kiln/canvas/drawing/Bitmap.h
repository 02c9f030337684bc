#pragma once

#include <cstdint>
#include <cstdlib>
#include <new>
#include <vector>

namespace Kiln {

// Allocates memory that is already zero. Parts where nothing is written, such as the free part of an atlas
// page, cost neither time nor memory.
template <class T> struct ClearMemory {
    using value_type = T;

    T* allocate(std::size_t count) {
        if (void* memory = std::calloc(count, sizeof(T))) return static_cast<T*>(memory);
        throw std::bad_alloc();
    }
    void deallocate(T* memory, std::size_t) { std::free(memory); }
    void construct(T*) {}
    friend bool operator==(const ClearMemory&, const ClearMemory&) = default;
};

// Pixels from the upper left corner on: alpha, red, green and blue from the highest byte down. Colours are
// premultiplied by alpha, so that pixels can be mixed and added up as they are.
struct Bitmap {
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t, ClearMemory<std::uint32_t>> pixels; // don't resize: new pixels might not be 0

    Bitmap() = default;
    Bitmap(int width, int height)
        : width(width), height(height),
          pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height)) {}

    std::uint32_t& At(int x, int y) {
        return pixels[static_cast<std::size_t>(y) * static_cast<std::size_t>(width) +
                      static_cast<std::size_t>(x)];
    }
    std::uint32_t At(int x, int y) const { return const_cast<Bitmap&>(*this).At(x, y); }
};

// Returns the picture in another size: interpolated where it grows, averaged where it shrinks.
Bitmap Resized(Bitmap bitmap, int width, int height);

} // namespace Kiln
