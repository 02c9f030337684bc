#pragma once

#include "Tillwick.General.Consent/contracts/IConsentSource.h"

namespace Quorvel::Tillwick {

// Whether the device lets the player be tracked across apps, under any law.
class AttSource : public IConsentSource {
public:
    std::string Name() const override { return "Att"; }

private:
    PolicyContribution Contribute(const ConsentInfo& info, bool) const override {
        return {
            .Partial = {.Att = info.Att}, .Mask = ConsentMask::Att, .Reason = ChangeReason::AttDialogResult};
    }
};

} // namespace Quorvel::Tillwick
