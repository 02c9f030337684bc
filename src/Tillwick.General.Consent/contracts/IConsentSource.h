#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.General.Consent/core/ConsentInfo.h"
#include "Tillwick.General.Consent/policy/PolicyContribution.h"

namespace Quorvel::Tillwick {

// Makes a part of the policy out of the player's answers. There is one for each law that wants its own, and
// they are merged in the order in which they are bound.
class IConsentSource {
public:
    virtual ~IConsentSource() = default;
    virtual std::string Name() const = 0;

    // One for each time the player was asked.
    Kiln::Stream<PolicyContribution> Contributions(const Kiln::Stream<ConsentInfo>& answers) const {
        const auto ready = answers.Filter([](const ConsentInfo& info) { return info.ConsentsReady; });
        return ready.Map([this, isFirst = true](const ConsentInfo& info) mutable {
            auto contribution = Contribute(info, std::exchange(isFirst, false));
            contribution.SourceName = Name();
            return contribution;
        });
    }

protected:
    // Sets no field where its law doesn't hold.
    virtual PolicyContribution Contribute(const ConsentInfo& info, bool isFirst) const = 0;
};

} // namespace Quorvel::Tillwick
