#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.AdQuality/AdQualityService.h"
#include "Tillwick.AdQuality/NoAdQualitySdk.h"

namespace Quorvel::Tillwick {

class AdQualityInstaller {
public:
    void InstallBindings(Kiln::Container& container) const {
        container.Bind<NoAdQualitySdk, IIronSourceAdQualityAdapter>();
        container.Bind<AdQualityService, IAdQualityStarter, IConsentSink, IPlayerIdentitySink>();
    }
};

} // namespace Quorvel::Tillwick
