#pragma once

namespace Quorvel::Tillwick {

class ChainOfferProcessState;
class ChainOfferProgress;
struct Campaign;

// Between the chains of the save and the campaigns that the backend publishes.
class ChainOfferSettingsBridge {
public:
    explicit ChainOfferSettingsBridge(ChainOfferProcessState& process) : _process(process) {}

    // Cards aren't saved: they come with the campaign. Answers whether the chain has them all. A campaign
    // that has been changed since may not fit.
    bool TryAttachCards(ChainOfferProgress& chain, const Campaign& campaign) const;

private:
    ChainOfferProcessState& _process;
};

} // namespace Quorvel::Tillwick
