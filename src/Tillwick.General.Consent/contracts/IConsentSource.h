#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.General.Consent/core/ConsentInfo.h"
#include "Tillwick.General.Consent/policy/PolicyContribution.h"

namespace Quorvel::Tillwick {

// Turns the player's answers into a part of the policy. Laws with rules of their own have their own source.
// The parts are merged in the order in which the sources are bound.
class IConsentSource {
public:
    virtual ~IConsentSource() = default;
    virtual std::string Name() const = 0;

    // Sends this source's part of the consent policy each time the player has been asked.
    Kiln::Stream<PolicyContribution> Contributions(const Kiln::Stream<ConsentInfo>& answers) const {
        const auto ready = answers.Filter([](const ConsentInfo& info) { return info.ConsentsReady; });
        return ready.Map([this, isFirst = true](const ConsentInfo& info) mutable {
            auto contribution = Contribute(info, std::exchange(isFirst, false));
            contribution.SourceName = Name();
            return contribution;
        });
    }

protected:
    // Sets no field if its law doesn't apply.
    virtual PolicyContribution Contribute(const ConsentInfo& info, bool isFirst) const = 0;
};

} // namespace Quorvel::Tillwick
