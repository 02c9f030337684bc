/*
 * Tells the container which class serves each partner interface. The local partners write through
 * PartnerReports, and UninstallTelemetry sends its events through AnalyticsService, so those two
 * are bound here as well. LocalAppsFlyer also needs an IOneTrustSdk, which has to come from
 * another binding.
 */
#include "Tillwick.Analytics/PartnersInstaller.h"

#include "Kiln/base/Settings.h"
#include "Tillwick.Analytics/AndroidFcmUninstallTokenSource.h"
#include "Tillwick.Analytics/CrashReportMetadataService.h"
#include "Tillwick.Analytics/CrashlyticsPlayerIdSink.h"
#include "Tillwick.Analytics/FirebaseAppInitialisationService.h"
#include "Tillwick.Analytics/UninstallTelemetry.h"
#include "Tillwick.Analytics/local/LocalAppsFlyer.h"
#include "Tillwick.Analytics/local/LocalCrashlytics.h"
#include "Tillwick.Analytics/local/LocalFacebook.h"
#include "Tillwick.Analytics/local/LocalFirebase.h"
#include "Tillwick.Analytics/local/LocalFirebaseMessaging.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"

namespace Quorvel::Tillwick {

void PartnersInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<PartnerReports>();
    container.Bind<LocalCrashlytics, ICrashlyticsAdapter>();
    container.Bind<CrashReportMetadataService>().AtStart();
    container.Bind<CrashlyticsPlayerIdSink, IPlayerIdentitySink>();
    // Both interfaces have to lead to the same object: the player id is stored as a user property,
    // and SetAnalyticsCollectionEnabled writes it once collection is on.
    container.Bind<LocalFirebase, IFirebaseAnalyticsAdapter, IPlayerIdentitySink>();
    container.Bind<FirebaseAppInitialisationService>();
    container.Bind<AnalyticsService>();
    container.Bind<LocalFirebaseMessaging, IFirebaseMessagingAdapter>();
    container.Bind<UninstallTelemetry, IUninstallTelemetry>();
    container.Bind<AndroidFcmUninstallTokenSource, IUninstallTokenSource>();
    // One object has to serve both interfaces here too, because StartSdk reports the id that
    // SetPlayerId has stored.
    container.Bind<LocalAppsFlyer, IAppsFlyerAdapter, IPlayerIdentitySink>();
    container.Bind<LocalFacebook, IFacebookAdapter>();
}

} // namespace Quorvel::Tillwick
