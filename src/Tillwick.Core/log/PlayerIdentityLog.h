#pragma once

#include <string>
#include <string_view>

namespace Quorvel {

// The place for notes on which partner was told which player id. This build keeps none.
class PlayerIdentityLog {
public:
    static constexpr std::string_view PassedFormat =
        "[PlayerId] {0}: player id passed to SDK via {1} ('{2}'){3}";

    static void Passed(std::string_view, std::string_view, std::string_view, std::string_view) {}
    static std::string Display(const std::string& id) { return id.empty() ? "<null>" : id; }
};

} // namespace Quorvel
