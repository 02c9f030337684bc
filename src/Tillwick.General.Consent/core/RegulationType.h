#pragma once

namespace Quorvel::Tillwick {

// The privacy law that applies where the player is.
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
inline bool IsCcpaRegulation(RegulationType regulation) { return regulation == RegulationType::CCPA; }
inline bool IsPipaRegulation(RegulationType regulation) { return regulation == RegulationType::PIPA; }

// Returns the law's number in the maker's back office.
inline int BackOfficeRegulationCode(RegulationType regulation) {
    switch (regulation) {
    case RegulationType::PIPA:
        return 1;
    case RegulationType::DMAWithRejectAll:
    case RegulationType::DMANoRejectAll:
        return 2;
    case RegulationType::CCPA:
        return 3;
    case RegulationType::TCFWithRejectAll:
    case RegulationType::TCFNoRejectAll:
        return 4;
    default:
        return 5;
    }
}

} // namespace Quorvel::Tillwick
