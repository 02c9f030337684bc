#pragma once

#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.General.Consent/cmp/OneTrustWrapper.h"

#include <optional>

namespace Quorvel::Tillwick {

// The game's own note of what the player has chosen, for days when the consent platform fails.
class SavedCmpChoice {
public:
    explicit SavedCmpChoice(IPlayerPrefs& preferences) : _preferences(preferences) {}

    void Save(RegulationType regulation, const ConsentAnswers<ConsentType>& categories);
    void Clear();
    // The state of a platform that works, or in place of the other what was noted last.
    CmpInitializationData RestoreIfCmpFailed(const CmpInitializationData& state) const;

private:
    std::optional<CmpInitializationData> TryLoad() const;

    IPlayerPrefs& _preferences;
};

} // namespace Quorvel::Tillwick
