/*
 * Binds the ad quality classes to the interfaces through which others use them.
 */
#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.AdQuality/AdQualityConsentSink.h"
#include "Tillwick.AdQuality/AdQualityPlayerIdSink.h"
#include "Tillwick.AdQuality/LocalAdQuality.h"
#include "Tillwick.Analytics/local/PartnerReports.h"

namespace Quorvel::Tillwick {

class AdQualityInstaller {
public:
    void InstallBindings(Kiln::Container& container) const {
        // AdQualityService holds its adapter by this interface, so another implementation can be
        // bound here without changing the service.
        container.Bind<LocalAdQuality, IIronSourceAdQualityAdapter>();
        container.Bind<AdQualityService, IAdQualityStarter>();
        container.Bind<AdQualityConsentSink, IConsentSink>();
        container.Bind<AdQualityPlayerIdSink, IPlayerIdentitySink>();
    }
};

} // namespace Quorvel::Tillwick
