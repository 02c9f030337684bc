#pragma once

#include "Kiln/objects/Ref.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

class TransitionAnimator;

// Which farm the main scene shows, and how the player got there.
class MainArguments {
public:
    static constexpr const char* DEFAULT_ID = "main";

    std::string EventID = DEFAULT_ID;
    std::optional<std::string> PreviousEventID;
    std::optional<std::string> ClaimEventRewards; // the event whose rewards are claimed on arrival
    bool IsPrestigeReload = false;
    BigDouble SeedsOfHarvest;                 // already paid; the new scene only shows how they arrive
    Kiln::Ref<TransitionAnimator> Transition; // hides the loading, until the new scene ends it

    bool IsMainLocation() const { return EventID == DEFAULT_ID; }
    // To be called when the new scene can be seen.
    void MainLoaded() const;
};

} // namespace Quorvel::Tillwick
