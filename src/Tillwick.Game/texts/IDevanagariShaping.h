#pragma once

#include "Tillwick.Game/config/TSVTable.h"

#include <string>

namespace Quorvel::Tillwick {

// Replaces whole Hindi words by ready-made forms, for fonts that can't join the letters by themselves.
class IDevanagariShaping {
public:
    virtual ~IDevanagariShaping() = default;
    virtual bool IsLoaded() const = 0;
    // Reads the words from a table: a header, then rows with a plain word and its form.
    virtual void Load(const TSVTable& rows) = 0;
    virtual void Clear() = 0;
    virtual std::string Shape(const std::string& text) const = 0;
    // Restores the plain words.
    virtual std::string Unshape(const std::string& text) const = 0;
};

} // namespace Quorvel::Tillwick
