#pragma once

#include "Kiln/streams/Property.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The only interface to the social partner.
class IFacebookAdapter {
public:
    virtual ~IFacebookAdapter() = default;

    // Sends whether the partner works.
    virtual Kiln::Stream<bool> Init() = 0;
    virtual bool IsInitialized() const = 0;

    virtual void SetAutoLogAppEventsEnabled(bool isEnabled) = 0;
    virtual void SetAdvertiserIDCollectionEnabled(bool isEnabled) = 0;
    // "LDU" stands for limited data use.
    virtual void SetDataProcessingOptions(const std::vector<std::string>& options) = 0;
    // Reports that the player has started the game or come back to it.
    virtual void ActivateApp() = 0;
};

} // namespace Quorvel::Tillwick
