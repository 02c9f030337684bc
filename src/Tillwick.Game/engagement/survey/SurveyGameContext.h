#pragma once

#include "Tillwick.Game/engagement/survey/SurveyEligibility.h"

namespace Quorvel::Tillwick {

class AdConsentPolicyProvider;
class GameService;
class IAdCountryProvider;
class ISaveLoad;
class WebPages;

// What the survey needs from the game: facts about the player, the history of surveys, and opening pages.
class SurveyGameContext {
public:
    SurveyGameContext(GameService& game, ISaveLoad& saveLoad, const AdConsentPolicyProvider& consent,
                      const IAdCountryProvider& ads, const WebPages& pages)
        : _game(game), _saveLoad(saveLoad), _consent(consent), _ads(ads), _pages(pages) {}

    Kiln::DateTime NowUtc() const;
    int PurchasesMade() const;
    bool IsMainLocation() const;
    bool IsReloadingMain() const;

    SurveyEligibilityInput ReadEligibilityInput(const SurveyDefinition& survey, bool hasExposedThisRun) const;
    SurveyHistory ReadHistory(const std::string& surveyId) const;
    // Also writes the save at once.
    void SaveHistory(const std::string& surveyId, const SurveyHistory& history);
    // Without an address, a dialog says that the page is a test.
    void OpenUrl(const std::string& address) const;

private:
    GameService& _game;
    ISaveLoad& _saveLoad;
    const AdConsentPolicyProvider& _consent;
    const IAdCountryProvider& _ads;
    const WebPages& _pages;
};

} // namespace Quorvel::Tillwick
