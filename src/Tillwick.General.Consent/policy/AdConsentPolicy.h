#pragma once

namespace Quorvel::Tillwick {

// The law on privacy that holds where the player is.
enum class RegulationType {
    PIPA,
    DMAWithRejectAll,
    DMANoRejectAll,
    TCFWithRejectAll,
    TCFNoRejectAll,
    CCPA,
    RestOfTheWorld,
    InitializationError, // unknown
};

inline bool IsGdprRegulation(RegulationType regulation) {
    return regulation >= RegulationType::DMAWithRejectAll && regulation <= RegulationType::TCFNoRejectAll;
}

// What the player has agreed to.
struct AdConsentPolicy {
    bool AdStorage = false;
    bool AdPersonalization = false;
    bool AdUserData = false;
    bool AnalyticsStorage = false;
    bool Att = false; // tracking across apps, for which only some devices ask
    bool LimitedDataUse = false;
    RegulationType Regulation = RegulationType::InitializationError;

    bool operator==(const AdConsentPolicy&) const = default;
};

} // namespace Quorvel::Tillwick
