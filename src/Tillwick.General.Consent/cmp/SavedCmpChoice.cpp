/*
 * Keeps the law and each consent under keys of their own in the preferences, and hands them back
 * when the consent platform has failed. InitializationError marks that failure throughout: it is
 * never saved, never loaded, and the only state that gets replaced.
 */
#include "Tillwick.General.Consent/cmp/SavedCmpChoice.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

static constexpr const char* RegulationKey = "Consent_Saved_Regulation";
// The key contains the type's text, so changing that text would orphan answers already saved.
static std::string KeyOf(ConsentType type) { return "Consent_Saved_" + Kiln::EnumText(type); }

void SavedCmpChoice::Save(RegulationType regulation, const ConsentAnswers<ConsentType>& categories) {
    // A failed start must not overwrite the last good choice.
    if (regulation == RegulationType::InitializationError) return;
    _preferences.SetString(RegulationKey, Kiln::EnumText(regulation));
    for (const auto type : Kiln::EnumValues<ConsentType>()) {
        // A type without an answer loses its key, so an old answer can't linger and "unknown"
        // stays distinct from a refusal, stored as 0.
        const auto answer = categories.find(type);
        answer != categories.end() ? _preferences.SetInt(KeyOf(type), answer->second)
                                   : _preferences.DeleteKey(KeyOf(type));
    }
    _preferences.Save();
}

void SavedCmpChoice::Clear() {
    _preferences.DeleteKey(RegulationKey);
    for (const auto type : Kiln::EnumValues<ConsentType>())
        _preferences.DeleteKey(KeyOf(type));
    _preferences.Save();
}

std::optional<CmpInitializationData> SavedCmpChoice::TryLoad() const {
    const auto saved = RXExt::FindEnum<RegulationType>(_preferences.GetString(RegulationKey, ""));
    if (!saved || *saved == RegulationType::InitializationError) return std::nullopt;
    // The choice status and CmpNeededForRegion aren't saved, so they keep their defaults,
    // NoInteraction and false.
    CmpInitializationData state{.Ready = true, .Regulation = *saved, .RestoredFromSavedChoice = true};
    for (const auto type : Kiln::EnumValues<ConsentType>())
        if (_preferences.HasKey(KeyOf(type)))
            state.InitialCmpData.ConsentCategories[type] = _preferences.GetInt(KeyOf(type), 0) == 1;
    return state;
}

CmpInitializationData SavedCmpChoice::RestoreIfCmpFailed(const CmpInitializationData& state) const {
    // A working platform takes precedence, even if its answers differ from the saved ones.
    if (state.Regulation != RegulationType::InitializationError) return state;
    const auto saved = TryLoad();
    if (!saved) {
        Debug::LogWarning("[Consents] CMP unavailable and no saved choice — staying restricted");
        return state;
    }
    Debug::LogWarningFormat("[Consents] CMP unavailable — reusing the saved choice (regulation={0})",
                            Kiln::EnumText(saved->Regulation));
    return *saved;
}

} // namespace Quorvel::Tillwick
