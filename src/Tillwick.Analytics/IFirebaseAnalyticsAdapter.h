#pragma once

#include "Kiln/json/Json.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// The consents that the player has given to the analytics partner.
struct FirebaseConsents {
    bool AnalyticsStorage = false;
    bool AdStorage = false;
    bool AdUserData = false;
    bool AdPersonalization = false;
};

// The only interface to the analytics partner.
class IFirebaseAnalyticsAdapter : public IPlayerIdentitySink {
public:
    // Sends the partner's status. Only "Available" means that it works.
    virtual Kiln::Stream<std::string> Start() = 0;
    // Whether the partner has started and works. Until then, it can't be told anything.
    virtual Kiln::ReadOnlyProperty<bool> IsReady() const = 0;

    virtual void SetConsent(const FirebaseConsents& consents) = 0;
    // Events are dropped while this is off, which is the default.
    virtual void SetAnalyticsCollectionEnabled(bool isEnabled) = 0;

    virtual void SetUserProperty(const std::string& name, const std::optional<std::string>& value) = 0;
    // The parameters are an object of texts and numbers.
    virtual void LogEvent(const std::string& name, const Kiln::Json& parameters) = 0;
    // The partner's own id for this installation; empty while it may collect nothing.
    virtual Kiln::ReadOnlyProperty<std::string> AppInstanceId() const = 0;
};

} // namespace Quorvel::Tillwick
