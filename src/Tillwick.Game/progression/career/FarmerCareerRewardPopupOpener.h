#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

struct CareerRewardData;
class UIState;

// Lets a level on the career's track show all that it pays.
class FarmerCareerRewardPopupOpener : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void OpenMenu();

private:
    Kiln::Need<const CareerRewardData> _data{*this};
    Kiln::Need<const UIState> _uiState{*this};
};

} // namespace Quorvel::Tillwick
