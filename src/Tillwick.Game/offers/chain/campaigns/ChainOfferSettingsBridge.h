#pragma once

namespace Quorvel::Tillwick {

class ChainOfferProcessState;
class ChainOfferProgress;
struct Campaign;

// Connects the chains in the save with the published campaigns.
class ChainOfferSettingsBridge {
public:
    explicit ChainOfferSettingsBridge(ChainOfferProcessState& process) : _process(process) {}

    // The campaign brings the cards, which aren't saved. Returns whether the chain has them all: they may not
    // fit if the campaign has changed.
    bool TryAttachCards(ChainOfferProgress& chain, const Campaign& campaign) const;

private:
    ChainOfferProcessState& _process;
};

} // namespace Quorvel::Tillwick
