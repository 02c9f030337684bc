/*
 * Records that the player has seen the research introduction, and hides it.
 */
#include "Tillwick.Game/progression/research/TechTreeFTUEPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreeFTUEPopup> listed;

void TechTreeFTUEPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreeFTUEPopup>(info).Operation("MarkTechTreeFTUESeen",
                                                   &TechTreeFTUEPopup::MarkTechTreeFTUESeen);
}

void TechTreeFTUEPopup::MarkTechTreeFTUESeen() {
    // TechTreeManager::ShowTutorialPopup reads this flag, and leaves the popup closed once it is
    // set.
    _player->TechTreeFTUESeen.Set(true);
    Object().Parent()->SetActive(false);
}

} // namespace Quorvel::Tillwick
