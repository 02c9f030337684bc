#pragma once

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Tillwick {

// For the fields of campaigns: a number that isn't whole is a mistake, and not to be rounded.
inline const std::function<std::int32_t(const Kiln::Json&)> WholeNumber = [](const Kiln::Json& json) {
    if (!json.Is(Kiln::Json::Kind::Integer)) throw Kiln::FormatError("It is no whole number.");
    return Kiln::FromJson<std::int32_t>(json);
};

} // namespace Quorvel::Tillwick
