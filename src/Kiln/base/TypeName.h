#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace Kiln {

// The class's name without its namespaces and template arguments: what scene files and logs call it.
std::string ShortTypeName(const std::type_info& type);

template <class T> const std::string& TypeName() {
    static const std::string name = ShortTypeName(typeid(T));
    return name;
}

} // namespace Kiln
