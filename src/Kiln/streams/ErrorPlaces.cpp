/*
 * Cuts the place where a function was written out of its type name, and links the newest error to
 * the function that threw it. NoteThrower keeps both in one slot per thread, so ThrowerOf finds
 * them just on the same thread and until another error is noted.
 */
#include "Kiln/streams/ErrorPlaces.h"

#include "Kiln/base/TypeName.h"

#include <string_view>

namespace Kiln::Core {

namespace {

struct Thrown {
    std::exception_ptr error;
    const std::type_info* function = nullptr;
};
thread_local Thrown newest;

// Returns the position after the bracket that closes the one at this position.
std::size_t EndOfBrackets(std::string_view text, std::size_t open) {
    int depth = 0;
    for (auto i = open; i < text.size(); ++i) {
        if (text[i] == '<') ++depth;
        if (text[i] == '>' && --depth == 0) return i + 1;
    }
    return text.size();
}

} // namespace

std::string PlaceOf(const std::type_info& function) {
    // Such as "Kiln::Function<void (void const*)>::Body<Kiln::Stream<int>::Map<PLACE>(PLACE) const::...>".
    const std::string name = FullTypeName(function);
    std::string_view text = name;
    if (const std::string_view body = "::Body<"; text.find(body) != text.npos)
        text.remove_prefix(text.find(body) + body.size());
    if (const std::string_view stream = "Kiln::Stream<"; text.starts_with(stream))
        text.remove_prefix(EndOfBrackets(text, stream.size() - 1));
    const auto open = text.find('<');
    if (open == text.npos) return name;
    // With "::Map<PLACE>(", open is 5 and EndOfBrackets returns 12, so 12 - 5 - 2 = 5 characters
    // are left: PLACE without its brackets.
    text = text.substr(open + 1, EndOfBrackets(text, open) - open - 2);
    return std::string(text.substr(0, text.find(", std::integer_sequence<"))); // added by CombineLatest
}

void NoteThrower(const std::exception_ptr& error, const std::type_info& function) {
    // Holding the error keeps its exception alive, so a later one can't take its address and match
    // by chance.
    newest = {error, &function};
}

const std::type_info* ThrowerOf(const std::exception_ptr& error) {
    return newest.error == error ? newest.function : nullptr;
}

} // namespace Kiln::Core
