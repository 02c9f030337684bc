#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/offers/chain/ChainCard.h"

#include <memory>
#include <string>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class ChainOfferProgress;
enum class ChainClaimResult;

// What the popup of a chain shows.
class IChainWindowModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    virtual ~IChainWindowModel() = default;

    // The chain that is on, or null.
    virtual std::shared_ptr<ChainOfferProgress> CurrentInstance() const = 0;
    virtual Kiln::Stream<std::string> TimeLeft() const = 0;
    // Its record changes in place: whoever shows it looks again at each value.
    virtual Kiln::Stream<bool> Changed() const = 0;

    virtual ChainCardState GetCardState(const ChainOfferProgress& chain, int step) const = 0;
    virtual ChainCardBlocker GetCardBlocker(const ChainOfferProgress& chain, int step) const = 0;
};

// What a tap on the card in front does.
class IChainClaim {
public:
    virtual ~IChainClaim() = default;
    virtual ChainClaimResult Claim(int step) = 0;
};

} // namespace Quorvel::Tillwick
