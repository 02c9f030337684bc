/*
 * Turns type information into readable names, with the short name cut out of the full one.
 */
#include "Kiln/base/TypeName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace Kiln {

std::string FullTypeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> text(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    return status == 0 ? text.get() : type.name();
}

std::string ShortTypeName(const std::type_info& type) {
    std::string name = FullTypeName(type);
    // Arguments go first, as they may hold "::" too: Kiln::Box<Kiln::Image> becomes Kiln::Box,
    // then Box.
    name = name.substr(0, name.find('<'));
    const auto scope = name.rfind("::");
    return scope == std::string::npos ? name : name.substr(scope + 2);
}

} // namespace Kiln
