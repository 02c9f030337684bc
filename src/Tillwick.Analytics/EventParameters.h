#pragma once

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/json/Json.h"

#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace Quorvel::Tillwick {

// A value as reports write it: a number, "True" or "False", a text, or the name of an enumeration's value.
template <class T> std::string ReportText(const T& value) {
    if constexpr (std::is_enum_v<T>)
        return Kiln::EnumText(value);
    else
        return Kiln::FormatValue(value).Text();
}

// A parameter of an event. Lists keep their order: {{"Day", 5}, {"IsOn", true}}.
struct EventParameter : std::pair<std::string, std::string> {
    template <class T>
    EventParameter(std::string name, const T& value) : pair(std::move(name), ReportText(value)) {}
};
using EventParameters = std::vector<EventParameter>;

inline Kiln::Json ToJson(const EventParameters& parameters) {
    Kiln::Json json(Kiln::Json::Kind::Object);
    for (const auto& [name, value] : parameters)
        json.Set(name, value);
    return json;
}

} // namespace Quorvel::Tillwick
