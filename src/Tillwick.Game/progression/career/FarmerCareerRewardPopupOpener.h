#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

struct CareerRewardData;
class UIState;

// Opens a popup with all rewards of a level on the career's track.
class FarmerCareerRewardPopupOpener : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void OpenMenu();

private:
    Kiln::Need<const CareerRewardData> _data{*this};
    Kiln::Need<UIState> _uiState{*this};
};

} // namespace Quorvel::Tillwick
