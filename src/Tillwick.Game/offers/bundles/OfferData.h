#pragma once

#include "Kiln/streams/Collection.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// A bundle that can be offered.
struct OfferData {
    using Table = Kiln::Dictionary<std::string, std::shared_ptr<const OfferData>>; // by bundle id

    std::string BundleId;    // of the product
    float OfferDuration = 0; // in seconds
    // Keys of its texts.
    std::string LocTitle;
    std::string LocText;     // says what the main reward does; UIOfferPopup fills in the numbers
    std::string LocThankYou; // for a bundle that is owned for good

    static Table ParseOffers();
};

} // namespace Quorvel::Tillwick
