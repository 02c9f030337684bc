#pragma once

#include "Kiln/base/TypeName.h"

#include <cstdint>
#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace Kiln {
class SceneObject;
}

// Lines for the log that say when they were written, and by which object: "05.03 14:07:09.123 Foo (42): hi".
namespace Quorvel::Debuggable {

// Returns " Foo (42", which the functions below write between the time and the line.
template <class T> std::string NameForLine(const T& object) {
    std::int32_t hash = 0;
    if constexpr (requires { object.GetHashCode(); })
        hash = object.GetHashCode();
    else
        hash = static_cast<std::int32_t>(std::hash<const void*>()(&object));
    return " " + Kiln::ShortTypeName(typeid(object)) + " (" + std::to_string(hash);
}
void WriteLine(const std::string& name, std::string_view line);
std::string FormatLineTMP(const std::string& name, std::string_view line);
std::string ExceptionText(const std::exception_ptr& exception);

template <class T> void debug(const T& object, std::string_view line) {
    WriteLine(NameForLine(object), line);
}

template <class T> void debug(const T& object, std::string_view line, const std::exception_ptr& exception) {
    WriteLine(NameForLine(object), std::string(line) + ". Exception: " + ExceptionText(exception));
}

// Returns the line with the frame's number and a row of dashes before it, which make it easy to find.
template <class T> std::string DebugFormatTMP(const T& object, std::string_view line) {
    return FormatLineTMP(NameForLine(object), line);
}
inline std::string DebugFormatTMP(std::string_view line) { return FormatLineTMP("", line); }
void WriteTMP(std::string_view formatted);

template <class T> void debugTMP(const T& object, std::string_view line) {
    WriteTMP(DebugFormatTMP(object, line));
}

// Returns the names from the root down to the object, joined with ".", then the leaf, if there is one.
std::string path(const Kiln::SceneObject& object, std::string_view leaf = "");

} // namespace Quorvel::Debuggable
