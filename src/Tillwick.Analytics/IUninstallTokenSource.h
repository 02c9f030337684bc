#pragma once

#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

// Knows this installation's address for messages, with which a partner can notice that the game was
// uninstalled.
class IUninstallTokenSource {
public:
    virtual ~IUninstallTokenSource() = default;
    // Empty while there is none.
    virtual Kiln::ReadOnlyProperty<std::string> CurrentToken() const = 0;
};

} // namespace Quorvel::Tillwick
