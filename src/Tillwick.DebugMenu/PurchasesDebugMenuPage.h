#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class PlayerData;
class SegmentationService;

// Lists what the player has paid, and what the game makes of it.
class PurchasesDebugMenuPage : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> Segment() const;
    Kiln::Stream<std::string> Summary() const;
    // The columns, with a line for each purchase.
    Kiln::Stream<std::string> Dates() const;
    Kiln::Stream<std::string> Prices() const;

    static std::string FmtTimestamp(std::int64_t ticks);

private:
    Kiln::Need<PlayerData> _player{*this};
    Kiln::Need<const SegmentationService> _segments{*this};
};

} // namespace Quorvel::Tillwick
