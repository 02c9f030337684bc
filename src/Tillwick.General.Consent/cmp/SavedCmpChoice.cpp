#include "Tillwick.General.Consent/cmp/SavedCmpChoice.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/Debug.h"

#include <utility>

namespace Quorvel::Tillwick {

static constexpr const char* RegulationKey = "Consent_Saved_Regulation";
static constexpr std::pair<const char*, bool ConsentCategories::*> CategoryKeys[] = {
    {"Consent_Saved_AdStorage", &ConsentCategories::AdStorage},
    {"Consent_Saved_AnalyticsStorage", &ConsentCategories::AnalyticsStorage},
    {"Consent_Saved_AdUserData", &ConsentCategories::AdUserData},
    {"Consent_Saved_AdPersonalization", &ConsentCategories::AdPersonalization},
    {"Consent_Saved_DoNotSell", &ConsentCategories::DoNotSell},
};

void SavedCmpChoice::Save(RegulationType regulation, const std::optional<ConsentCategories>& categories) {
    if (regulation == RegulationType::InitializationError) return;
    _preferences.SetString(RegulationKey, Kiln::EnumText(regulation));
    for (const auto& [key, category] : CategoryKeys)
        categories ? _preferences.SetInt(key, *categories.*category) : _preferences.DeleteKey(key);
    _preferences.Save();
}

CmpInitializationData SavedCmpChoice::RestoreIfCmpFailed(const CmpInitializationData& state) const {
    if (state.Regulation != RegulationType::InitializationError) return state;
    const std::string name = _preferences.GetString(RegulationKey, "");
    const auto regulations = Kiln::EnumValues<RegulationType>();
    const auto saved = std::ranges::find(regulations, name, Kiln::EnumText<RegulationType>);
    if (saved == regulations.end()) {
        Debug::LogWarning("[Consents] CMP unavailable and no saved choice — staying restricted");
        return state;
    }
    Debug::LogWarningFormat("[Consents] CMP unavailable — reusing the saved choice (regulation={0})", name);
    ConsentCategories categories;
    for (const auto& [key, category] : CategoryKeys)
        categories.*category = _preferences.GetInt(key, 0) == 1;
    return {.Regulation = *saved, .InitialCmpData = categories, .RestoredFromSavedChoice = true};
}

} // namespace Quorvel::Tillwick
