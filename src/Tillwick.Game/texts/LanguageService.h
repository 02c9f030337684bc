#pragma once

#include "Kiln/base/PreferencesStore.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/texts/ILanguageService.h"

namespace Quorvel::Tillwick {

class GameAnalytics;
class ISaveLoad;
class PlayerData;

// Uses the language that the player has picked, or else the device's, or English if neither has texts.
class LanguageService : public ILanguageService {
public:
    // The player's choice is kept in the preferences, and in the save if a farm is open.
    LanguageService(Kiln::PreferencesStore& preferences, ISceneServiceProvider<PlayerData>& player,
                    ISceneServiceProvider<GameAnalytics>& analytics, ISaveLoad& saveLoad);
    ~LanguageService() override;

    std::string IsoLanguageCode() const override;
    std::string IsoLanguageRegionCode() const;
    std::string Language() const override;
    Kiln::Stream<bool> OnLanguageChanged() const override { return _onLanguageChanged; }
    const std::vector<std::string>& SupportedLanguages() const override { return _supportedLanguages; }
    void SelectLanguage(int index) override { _languageSelection = index; }
    void ChangeLanguage() override;

protected:
    // The candidates in order of priority. There may be no texts for them.
    virtual std::string SelectedLanguage() const;
    virtual std::string OSLanguage() const;
    virtual std::string DefaultLanguage() const;

private:
    Kiln::PreferencesStore& _preferences;
    ISceneServiceProvider<PlayerData>& _player;
    ISceneServiceProvider<GameAnalytics>& _analytics;
    ISaveLoad& _saveLoad;
    std::vector<std::string> _supportedLanguages;
    int _languageSelection = 0;
    Kiln::Subject<bool> _onLanguageChanged;
};

} // namespace Quorvel::Tillwick
