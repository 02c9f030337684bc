#pragma once

#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

// Knows the address of this installation for messages, by which a partner can tell that the game was removed.
class IUninstallTokenSource {
public:
    virtual ~IUninstallTokenSource() = default;
    // Empty while there is none.
    virtual Kiln::ReadOnlyProperty<std::string> CurrentToken() const = 0;
};

} // namespace Quorvel::Tillwick
