/*
 * Registers the consent services with the container. The platform and prompts come first, then
 * ConsentRunner, which drives them, and then the sources and sinks, grouped under shared
 * interfaces so that they can be requested together. The order of the sources carries meaning.
 */
#include "Tillwick.General.Consent/ConsentInstaller.h"

#include "Quorvel.OT/OneTrustContentViewController.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Analytics/IFacebookAdapter.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Analytics/IUninstallTelemetry.h"
#include "Tillwick.Analytics/IUninstallTokenSource.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/ui/IErrorWindowService.h"
#include "Tillwick.General.Consent/ConsentRunner.h"
#include "Tillwick.General.Consent/KoreaTosPrompt.h"
#include "Tillwick.General.Consent/TosPrompt.h"
#include "Tillwick.General.Consent/cmp/CmpPrompt.h"
#include "Tillwick.General.Consent/cmp/LocalConsentPlatform.h"
#include "Tillwick.General.Consent/cmp/SavedCmpChoice.h"
#include "Tillwick.General.Consent/contracts/IConsentConfig.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"
#include "Tillwick.General.Consent/sinks/AppsFlyerConsentSink.h"
#include "Tillwick.General.Consent/sinks/ConsentApplier.h"
#include "Tillwick.General.Consent/sinks/ConsentBootstrapper.h"
#include "Tillwick.General.Consent/sinks/FacebookConsentSink.h"
#include "Tillwick.General.Consent/sinks/FirebaseConsentSink.h"
#include "Tillwick.General.Consent/sources/AttSource.h"
#include "Tillwick.General.Consent/sources/KoreaPipaSource.h"
#include "Tillwick.General.Consent/sources/OneTrustCmpSource.h"
#include "Tillwick.General.Consent/sources/RestOfWorldSource.h"

namespace Quorvel::Tillwick {

// The prompts also take IPlayerPrefs, GameInstantiator, IConsentConfig and IAppsFlyerAdapter in
// their constructors. These are not bound here, so the container needs them from elsewhere.
void ConsentInstaller::InstallBindings(Kiln::Container& container) const {
    // This line decides which implementation stands behind IOneTrustSdk.
    container.Bind<LocalConsentPlatform, IOneTrustSdk>();
    container.Bind<OneTrustContentViewController>();
    container.Bind<OneTrustWrapper>();
    // Used from two sides: ConsentRunner saves choices to it, and CmpPrompt restores them when the
    // platform fails.
    container.Bind<SavedCmpChoice>();
    container.Bind<CmpPrompt>();
    container.Bind<TosPrompt>();
    container.Bind<KoreaTosPrompt>();
    container.Bind<ConsentRunner>();
    // If several sources set the same field, the last one wins.
    container.Bind<OneTrustCmpSource, IConsentSource>();
    container.Bind<KoreaPipaSource, IConsentSource>();
    // If this source and KoreaPipaSource both set a field, the value from this one stays, because
    // it is bound later.
    container.Bind<AttSource, IConsentSource>();
    container.Bind<RestOfWorldSource, IConsentSource>();
    container.Bind<AdConsentPolicyProvider>();
    container.Bind<AppsFlyerConsentSink, IConsentSink, IGatedPartnerSdk>();
    // Unlike the other two sinks, this one is not bound as IGatedPartnerSdk, so code that goes
    // through the gated SDKs doesn't reach it.
    container.Bind<FirebaseConsentSink, IConsentSink>();
    container.Bind<FacebookConsentSink, IConsentSink, IGatedPartnerSdk>();
    container.Bind<ConsentApplier>();
    container.Bind<ConsentBootstrapper>().AtStart();
}

} // namespace Quorvel::Tillwick
