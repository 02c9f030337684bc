#pragma once

#include "Kiln/objects/Need.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class SurveyPresenter;

// Tells the presenter when the survey's popup has been drawn. One that is never drawn doesn't count.
class SurveyPopupView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnDisabled() override { _drawn.End(); }

private:
    Kiln::Need<SurveyPresenter> _presenter{*this};
    Kiln::Subscription _drawn;
};

} // namespace Quorvel::Tillwick
