#pragma once

#include "Tillwick.Game/config/TSVTable.h"

#include <string>

namespace Quorvel::Tillwick {

// Puts ready-made forms in place of whole Hindi words, for fonts that can't join the letters by themselves.
class IDevanagariShaping {
public:
    virtual ~IDevanagariShaping() = default;
    virtual bool IsLoaded() const = 0;
    // Takes its words from a table: a header, then a plain word and its form in each row.
    virtual void Load(const TSVTable& rows) = 0;
    virtual void Clear() = 0;
    virtual std::string Shape(const std::string& text) const = 0;
    // Gives the plain words back.
    virtual std::string Unshape(const std::string& text) const = 0;
};

} // namespace Quorvel::Tillwick
