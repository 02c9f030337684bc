#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

class ChainOfferProcessState;
class ChainOfferProgress;
class IConfigProvider;
struct Campaign;

// Between the chains of the save and the campaigns that the backend publishes.
class ChainOfferSettingsBridge : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ChainOfferSettingsBridge(const IConfigProvider& configProvider, ChainOfferProcessState& process)
        : _configProvider(configProvider), _process(process) {}
    // Reports the campaigns that nobody could understand.
    void Initialize() override;
    void Dispose() override { _rejections.End(); }

    // Cards aren't saved: they come with the campaign. Answers whether the chain has them all. A campaign
    // that has been changed since may not fit.
    bool TryAttachCards(ChainOfferProgress& chain, const Campaign& campaign) const;

private:
    const IConfigProvider& _configProvider;
    ChainOfferProcessState& _process;
    Kiln::Subscription _rejections;
};

} // namespace Quorvel::Tillwick
