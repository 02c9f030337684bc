#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/offers/chain/window/ChainCardViewModel.h"

#include <vector>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

// The model for the popup of a chain: its texts and cards, and the actions of its buttons.
class IChainWindowModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    virtual ~IChainWindowModel() = default;

    // Sends all cards now and after each change. The list is empty without a chain.
    virtual Kiln::Stream<std::vector<ChainCardViewModel>> Cards() const = 0;
    virtual Kiln::Stream<std::int64_t> SecondsLeft() const = 0;
    Kiln::Stream<std::string> TimeLeft() const;
    // Whether the chain has ended while its popup is open.
    virtual Kiln::ReadOnlyProperty<bool> Ended() const = 0;
    // Sent after each claim: the next card, or the number of cards after the last one.
    virtual Kiln::Stream<int> Advanced() const = 0;

    virtual void OnCardTapped(int step) = 0;
    virtual void CloseByPlayer() = 0;
    // Opens the popup now, or once the menu that is open has been closed.
    virtual void Open() = 0;
};

} // namespace Quorvel::Tillwick
