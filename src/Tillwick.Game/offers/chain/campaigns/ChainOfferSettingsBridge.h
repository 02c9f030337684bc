#pragma once

namespace Quorvel::Tillwick {

class ChainOfferProcessState;
class ChainOfferProgress;
struct Campaign;

// Connects the chains in the save with the published campaigns.
class ChainOfferSettingsBridge {
public:
    explicit ChainOfferSettingsBridge(ChainOfferProcessState& process) : _process(process) {}

    // Gives the chain the cards from its campaign, because saves don't contain them. Returns whether the
    // chain has cards now. It has none if the campaign has changed their number.
    bool TryAttachCards(ChainOfferProgress& chain, const Campaign& campaign) const;

private:
    ChainOfferProcessState& _process;
};

} // namespace Quorvel::Tillwick
