#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class PlayerData;

// Lists the player's purchases.
class PurchasesDebugMenuPage : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> Summary() const;
    // The columns, with a line for each purchase.
    Kiln::Stream<std::string> Numbers() const;
    Kiln::Stream<std::string> Dates() const;
    Kiln::Stream<std::string> Prices() const;

    static std::string FmtTimestamp(std::int64_t ticks);

private:
    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
