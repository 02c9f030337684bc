/*
 * Works out the language in use and switches it. Language() derives its answer on each call from
 * the stored choice, the device and the default, so there is no current language to keep in step.
 * SelectLanguage only remembers an index; ChangeLanguage stores the choice, applies it and then
 * tells listeners. Number signs and the font language are shared by the whole program, so the
 * constructor sets them and the destructor puts them back to English.
 */
#include "Tillwick.Game/texts/LanguageService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Error.h"
#include "Kiln/canvas/drawing/Fonts.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/LanguageConsts.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

constexpr const char* preferenceKey = "Language";

// Parts of locale names that stand for simplified Chinese.
constexpr std::string_view SimplifiedChineseLocales[] = {"zh-CN", "zh_CN",   "zh-SG",
                                                         "zh_SG", "zh-Hans", "zh_Hans"};

std::vector<std::string> ReadLanguages() {
    const TSVTable texts = TSVParser::parser().parseResource("texts");
    std::vector<std::string> languages;
    if (texts.empty()) return languages;
    const auto isLanguage = [](const std::string& title) { return title != "Description"; };
    // The first column holds the keys, so a header of Key, Description, English, German gives
    // English and German.
    std::copy_if(texts[0].begin() + 1, texts[0].end(), std::back_inserter(languages), isLanguage);
    return languages;
}

// Sets the language for the signs in numbers and for the fonts.
void ApplyLanguage(const std::string& language) {
    PlayerNumbers::UseSigns(LanguageConsts::DecimalSignFor(language), LanguageConsts::PercentFor(language));
    Kiln::Fonts::Language.Set(language);
}

} // namespace

LanguageService::LanguageService(Kiln::PreferencesStore& preferences,
                                 ISceneServiceProvider<PlayerData>& player,
                                 ISceneServiceProvider<GameAnalytics>& analytics, ISaveLoad& saveLoad)
    : _preferences(preferences), _player(player), _analytics(analytics), _saveLoad(saveLoad),
      _supportedLanguages(ReadLanguages()) {
    // Language() searches _supportedLanguages, so that member must be filled by now.
    ApplyLanguage(Language());
}

LanguageService::~LanguageService() { ApplyLanguage(LanguageConsts::English); }

std::string LanguageService::IsoLanguageCode() const {
    return LanguageConsts::IsoLanguageCodeFor(Language());
}

std::string LanguageService::Language() const {
    // The first candidate that has texts wins: if French is stored but has none, a German device
    // gets German. The default below is returned without this check.
    for (const std::string& candidate : {SelectedLanguage(), OSLanguage()})
        if (std::ranges::find(_supportedLanguages, candidate) != _supportedLanguages.end()) return candidate;
    return DefaultLanguage();
}

std::string LanguageService::SelectedLanguage() const { return _preferences.GetString(preferenceKey); }

std::string LanguageService::OSLanguage() const {
    const auto& facts = Kiln::ApplicationFacts::Current();
    // "Chinese" doesn't tell which script is meant, so the locale decides: "zh-Hans-US" contains
    // "zh-Hans" and gives simplified, while "zh-TW" matches no part and gives traditional.
    if (facts.systemLanguage != "Chinese") return facts.systemLanguage;
    const auto isPart = [&](std::string_view part) {
        return facts.systemLocale.find(part) != std::string::npos;
    };
    return std::ranges::any_of(SimplifiedChineseLocales, isPart) ? LanguageConsts::ChineseSimplified
                                                                 : LanguageConsts::ChineseTraditional;
}

std::string LanguageService::DefaultLanguage() const { return LanguageConsts::English; }

std::string LanguageService::IsoLanguageRegionCode() const {
    return LanguageConsts::IsoLanguageRegionCodeFor(Language());
}

void LanguageService::ChangeLanguage() {
    // A negative selection becomes a huge number here, so the one comparison below rejects it too.
    const auto index = static_cast<std::size_t>(_languageSelection);
    if (index >= _supportedLanguages.size())
        throw Kiln::IndexError("There is no language " + std::to_string(_languageSelection) + ".");
    // Must be read before the preference is written, since Language() would then already give the
    // new choice.
    const std::string before = Language();
    const std::string& picked = _supportedLanguages[index];

    _preferences.SetString(preferenceKey, picked);
    _preferences.Save();
    PlayerData* player = _player.Current();
    if (player) player->Language = picked;
    ApplyLanguage(picked);
    // Comes after the preference and the signs are set, so that listeners who ask for the language
    // get the new one. Picking the language already in use tells nobody, but the choice is still
    // stored, as it may have come from the device until now.
    if (picked != before) _onLanguageChanged.Publish(true);
    if (player) _saveLoad.Save(*player, Consts::SaveReasonChangeLanguage);
    if (GameAnalytics* analytics = _analytics.Current())
        analytics->TrackEvent("Language_Changed", {{"PreviousLanguage", before}, {"NewLanguage", picked}});
}

} // namespace Quorvel::Tillwick
