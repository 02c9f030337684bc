#include "Tillwick.Game/cloud/sync/FarmChoice.h"

#include "Kiln/base/EnumText.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Each name begins with the number of the rule that decides.
TEST(FarmChoiceTest, TheFirstRuleThatFitsDecides) {
    using enum FarmChoice;
    const std::tuple<const char*, FarmFacts, FarmChoice> cases[] = {
        {"1: no farm on the server", {.serverHasFarm = false, .isDemanded = true, .isShown = false}, Ours},
        {"2: a new device", {.isDemanded = true, .hasPlayed = false, .isShown = false}, Theirs},
        {"2: a damaged save", {.isKnown = true, .isLost = true, .isShown = false}, Theirs},
        {"3: a demand", {.isDemanded = true, .isKnown = true}, ServerDecides},
        {"3: a demand at the start", {.isDemanded = true, .isKnown = true, .isShown = false}, ServerDecides},
        {"4: ours has grown from it", {.isFromElsewhere = true, .isKnown = true}, Ours},
        {"5: a copy sent and forgotten", {.isOlder = true}, Ours},
        {"6: an older farm of another device", {.isFromElsewhere = true, .isOlder = true}, PlayerDecides},
        {"6: the player has continued without it", {.isLost = true}, PlayerDecides},
        {"6: a new farm has begun meanwhile", {.hasPlayed = false}, PlayerDecides},
        {"6: any other farm", {.isShown = false}, PlayerDecides},
    };
    for (const auto& [rule, facts, choice] : cases)
        EXPECT_EQ(Kiln::EnumText(ChooseFarm(facts)), Kiln::EnumText(choice)) << rule;
}

} // namespace Quorvel::Tillwick
