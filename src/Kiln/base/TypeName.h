#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace Kiln {

// The name of a type with all its namespaces and template arguments.
std::string FullTypeName(const std::type_info& type);
// The class's name without its namespaces and template arguments: what scene files and logs call it.
std::string ShortTypeName(const std::type_info& type);

template <class T> const std::string& TypeName() {
    static const std::string name = ShortTypeName(typeid(T));
    return name;
}

} // namespace Kiln
