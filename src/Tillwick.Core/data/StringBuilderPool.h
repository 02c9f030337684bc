#pragma once

#include <string>
#include <utility>
#include <vector>

namespace Quorvel {

// Texts put together piece by piece reuse the memory of earlier ones. Main thread only.
class StringBuilderPool {
public:
    // An empty text, with room where an earlier one was given back.
    static std::string Get() {
        if (_free.empty()) return {};
        std::string builder = std::move(_free.back());
        _free.pop_back();
        return builder;
    }

    static void Release(std::string builder) {
        builder.clear();
        if (_free.size() < 10000) _free.push_back(std::move(builder));
    }

private:
    static inline std::vector<std::string> _free;
};

} // namespace Quorvel
