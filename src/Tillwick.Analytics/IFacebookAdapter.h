#pragma once

#include "Kiln/streams/Property.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The one door to the social partner.
class IFacebookAdapter {
public:
    virtual ~IFacebookAdapter() = default;

    // Sends whether it works.
    virtual Kiln::Stream<bool> Init() = 0;
    virtual bool IsInitialized() const = 0;

    virtual void SetAutoLogAppEventsEnabled(bool isEnabled) = 0;
    virtual void SetAdvertiserIDCollectionEnabled(bool isEnabled) = 0;
    // "LDU" lets it use only little of what it learns.
    virtual void SetDataProcessingOptions(const std::vector<std::string>& options) = 0;
    // The player has come to the game, or back to it.
    virtual void ActivateApp() = 0;
};

} // namespace Quorvel::Tillwick
