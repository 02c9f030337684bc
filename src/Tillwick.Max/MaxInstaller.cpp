/*
 * Registers the ad classes in the container under the interfaces that other code asks for, and
 * picks the ad unit strategy from the configuration.
 */
#include "Tillwick.Max/MaxInstaller.h"

#include "Tillwick.AdQuality/IAdQualityStarter.h"
#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Ads/IRewardedLoadPolicy.h"
#include "Tillwick.Max/LocalAdNetwork.h"
#include "Tillwick.Max/MaxAdService.h"
#include "Tillwick.Max/MaxConsentSink.h"
#include "Tillwick.Max/MaxPlayerIdSink.h"
#include "Tillwick.Max/SingleAdUnitStrategy.h"
#include "Tillwick.Max/WaterfallAdUnitStrategy.h"

namespace Quorvel::Tillwick {

static std::shared_ptr<IAdUnitStrategy> MakeStrategy(Kiln::Container& container) {
    const auto& config = container.Get<IMaxConfig>();
    if (config.WaterfallEnabled()) return std::make_shared<WaterfallAdUnitStrategy>(config);
    return std::make_shared<SingleAdUnitStrategy>(config);
}

void MaxInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<LocalAdNetwork, IMaxSdkAdapter, IAdCountryProvider>();
    container.Bind<IAdUnitStrategy>(MakeStrategy);
    container.Bind<MaxConsentSink, IConsentSink, IGatedPartnerSdk, IMaxConsentGate>();
    container.Bind<MaxPlayerIdSink, IPlayerIdentitySink>();
    // The constructor subscribes to OnSdkInitialized, so the service has to exist before
    // MaxConsentSink::StartWith starts the network; created later, it could miss the report and
    // load nothing.
    container.Bind<MaxAdService, IAdService>().AtStart();
}

} // namespace Quorvel::Tillwick
