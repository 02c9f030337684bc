#pragma once

#include <map>
#include <string>

namespace Quorvel::Tillwick {

// Reports of the application itself, beside the game's analytics.
class ICustomEvents {
public:
    virtual ~ICustomEvents() = default;
    virtual void CustomEvent(const std::string& name,
                             const std::map<std::string, std::string>& parameters) = 0;
};

} // namespace Quorvel::Tillwick
