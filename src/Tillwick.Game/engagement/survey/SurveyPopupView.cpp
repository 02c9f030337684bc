#include "Tillwick.Game/engagement/survey/SurveyPopupView.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/engagement/survey/SurveyPresenter.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SurveyPopupView> listed;

void SurveyPopupView::Describe(Kiln::ClassInfo& info) { Kiln::Class<SurveyPopupView>{info}; }

void SurveyPopupView::OnEnabled() {
    _drawn = Kiln::NextFrame().Subscribe([this](std::int64_t) { _presenter->CommitExposure(); });
}

} // namespace Quorvel::Tillwick
