#pragma once

#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.General.Consent/cmp/OneTrustWrapper.h"

#include <optional>

namespace Quorvel::Tillwick {

// The game's own copy of the player's choice, for when the consent platform fails.
class SavedCmpChoice {
public:
    explicit SavedCmpChoice(IPlayerPrefs& preferences) : _preferences(preferences) {}

    void Save(RegulationType regulation, const ConsentAnswers<ConsentType>& categories);
    void Clear();
    // Returns the state of a working platform unchanged, and for a failed one the saved choice, if there is
    // one.
    CmpInitializationData RestoreIfCmpFailed(const CmpInitializationData& state) const;

private:
    std::optional<CmpInitializationData> TryLoad() const;

    IPlayerPrefs& _preferences;
};

} // namespace Quorvel::Tillwick
