#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Gives out pieces of the crops' cards.
class IGachaService {
public:
    virtual ~IGachaService() = default;
    // One piece; of a crop that it draws itself when the name is empty. Unique ones are never had already.
    virtual void GivePieceToCrop(const std::string& cropName, bool unique) = 0;
};

} // namespace Quorvel::Tillwick
