#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Vector.h"

#include <concepts>
#include <fmt/format.h>
#include <ostream>
#include <type_traits>

// Prints values in failure messages, where GoogleTest would print bytes. GoogleTest finds PrintTo in the
// namespace of the type. All tests must use the same printers, so the precompiled headers include this file.
namespace Kiln {

template <class E>
    requires(std::is_enum_v<E> && !std::is_convertible_v<E, int>)
void PrintTo(const E& value, std::ostream* out) {
    *out << EnumText(value);
}

inline void PrintTo(Vector2 value, std::ostream* out) { *out << fmt::format("({}, {})", value.x, value.y); }
inline void PrintTo(Vector3 value, std::ostream* out) {
    *out << fmt::format("({}, {}, {})", value.x, value.y, value.z);
}
inline void PrintTo(DateTime value, std::ostream* out) { *out << value.ToString("o"); }
inline void PrintTo(TimeSpan value, std::ostream* out) { *out << value.ToString(); }

} // namespace Kiln

namespace Quorvel {
using Kiln::PrintTo;
}

namespace Quorvel::Kestrun {
using Kiln::PrintTo;
}

namespace Quorvel::Tillwick {
using Kiln::PrintTo;

class Menu;
template <std::same_as<Menu> M> void PrintTo(const M& menu, std::ostream* out) { PrintTo(menu.MenuId, out); }
} // namespace Quorvel::Tillwick
