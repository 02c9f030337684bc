/*
 * Declares a token source that runs on two levels of subscriptions: one to the consents, made in
 * the constructor, and a set for the token stream and its timeout, which is cleared whenever the
 * consent changes.
 */
#pragma once

#include "Tillwick.Analytics/IUninstallTokenSource.h"

namespace Quorvel::Tillwick {

class AdConsentPolicyProvider;
class IFirebaseMessagingAdapter;
class IUninstallTelemetry;

// Gets the token from the messaging partner, while the player allows analytics.
class AndroidFcmUninstallTokenSource : public IUninstallTokenSource {
public:
    AndroidFcmUninstallTokenSource(IFirebaseMessagingAdapter& partner,
                                   const AdConsentPolicyProvider& consents, IUninstallTelemetry& telemetry);

    Kiln::ReadOnlyProperty<std::string> CurrentToken() const override { return _currentToken; }

private:
    void Listen();

    IFirebaseMessagingAdapter& _partner;
    IUninstallTelemetry& _telemetry;
    Kiln::Property<std::string> _currentToken;
    Kiln::Subscriptions _listening;
    // Declared after the members that its handler uses, so it is destroyed before them.
    Kiln::Subscription _consents;
};

} // namespace Quorvel::Tillwick
