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
    std::optional<std::string> ClaimEventRewards; // the event whose rewards are given on arrival
    bool IsPrestigeReload = false;
    BigDouble SeedsOfHarvest;                 // which are paid already; the new scene shows how they come
    Kiln::Ref<TransitionAnimator> Transition; // covers the load, and is ended by the new scene

    bool IsMainLocation() const { return EventID == DEFAULT_ID; }
    // The new scene is there to be seen.
    void MainLoaded() const;
};

} // namespace Quorvel::Tillwick
