/*
 * Turns a press on a level into a full-screen menu request: the operation OpenMenu puts a menu
 * with the level's data into the UI state.
 */
#include "Tillwick.Game/progression/career/FarmerCareerRewardPopupOpener.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerRewardPopupOpener> listed;

void FarmerCareerRewardPopupOpener::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerRewardPopupOpener>(info).Operation("OpenMenu",
                                                               &FarmerCareerRewardPopupOpener::OpenMenu);
}

void FarmerCareerRewardPopupOpener::OpenMenu() {
    // The menu gets its own copy of the row, so its data doesn't depend on this component's
    // lifetime.
    _uiState->MenuOpen.Set(std::make_shared<SingleItemContextMenu<CareerRewardData>>(
        MenuId::FarmerCareerRewardPopup, MenuType::FullScreen, std::make_shared<CareerRewardData>(*_data)));
}

} // namespace Quorvel::Tillwick
