#pragma once

#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

// The interface to the partner that looks for ads that harm players.
class IIronSourceAdQualityAdapter {
public:
    struct Failure {
        std::string Kind;
        std::string Message;
    };

    virtual ~IIronSourceAdQualityAdapter() = default;
    const Kiln::Subject<bool> OnInitSucceeded;
    const Kiln::Subject<Failure> OnInitFailed;

    virtual void Initialize(const std::string& appKey, const std::string& userId) = 0; // userId may be empty
    virtual void ChangeUserId(const std::string& userId) = 0;
    virtual void SetUserConsent(bool hasConsent) = 0;
};

} // namespace Quorvel::Tillwick
