/*
 * Registers the survey's classes with the container. The definition, the game context, the
 * analytics and the presenter are the parts to build on, and the moments and the trigger are the
 * two bound to start with the game.
 */
#include "Tillwick.Game/engagement/survey/SurveyInstaller.h"

#include "Kiln/base/Settings.h"
#include "Tillwick.Ads/IAdCountryProvider.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/engagement/WebPages.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"
#include "Tillwick.Game/engagement/survey/SurveyGameContext.h"
#include "Tillwick.Game/engagement/survey/SurveyMoments.h"
#include "Tillwick.Game/engagement/survey/SurveyPresenter.h"
#include "Tillwick.Game/engagement/survey/SurveyRunState.h"
#include "Tillwick.Game/engagement/survey/SurveyTrigger.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"

namespace Quorvel::Tillwick {

void SurveyInstaller::InstallBindings(Kiln::Container& container) const {
    // The definition needs its own function because Survey1 builds it from the settings, while the
    // other classes are bound by type alone. The settings must therefore be available by the time
    // the definition is requested.
    container.Bind<SurveyDefinition>([](Kiln::Container& services) {
        return std::make_shared<SurveyDefinition>(SurveyDefinition::Survey1(services.Get<Kiln::Settings>()));
    });
    container.Bind<SurveyGameContext>();
    container.Bind<SurveyAnalytics>();
    container.Bind<SurveyPresenter>();
    // AtStart is for classes that have to run without another class asking for them.
    container.Bind<SurveyMoments>().AtStart();
    container.Bind<SurveyTrigger>().AtStart();
}

} // namespace Quorvel::Tillwick
