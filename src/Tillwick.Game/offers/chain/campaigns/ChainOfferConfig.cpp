/*
 * Maps the JSON keys of a chain campaign to the fields of its structs. Each table is built at the
 * first call and then shared, as a function-local static.
 */
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferConfig.h"

namespace Quorvel::Tillwick {

const Kiln::JsonTable<ChainStepConfig>& ChainStepConfig::JsonFields() {
    static const auto table = Kiln::JsonTable<ChainStepConfig>()
                                  .Required("currency_config", &ChainStepConfig::Currency)
                                  .Required("rewards", &ChainStepConfig::Rewards);
    return table;
}

const Kiln::JsonTable<ChainOfferConfig>& ChainOfferConfig::JsonFields() {
    // Begins with PopupFields and adds the chain's own keys, of which only requirements may be
    // absent.
    static const auto table = PopupFields<ChainOfferConfig>()
                                  .Required("offer_id", &ChainOfferConfig::OfferId)
                                  .Required("step_data", &ChainOfferConfig::Steps)
                                  .Optional("requirements", &ChainOfferConfig::Requirements);
    return table;
}

} // namespace Quorvel::Tillwick
