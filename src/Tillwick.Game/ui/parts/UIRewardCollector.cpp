/*
 * Answers the collecting tap by locking the button at once and removing the whole object when a
 * timer fires.
 */
#include "Tillwick.Game/ui/parts/UIRewardCollector.h"

#include "Kiln/controls/Button.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIRewardCollector> listed;

void UIRewardCollector::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIRewardCollector>(info).Operation("OnCollectRandomReward",
                                                   &UIRewardCollector::OnCollectRandomReward);
}

void UIRewardCollector::OnCollectRandomReward() {
    // Comes before the timer, so that a second tap can't start another one meanwhile.
    Get<Kiln::Button>()->SetInteractable(false);
    Add(Kiln::Timer(3).Subscribe([this](std::int64_t) { Object().Destroy(); }));
}

} // namespace Quorvel::Tillwick
