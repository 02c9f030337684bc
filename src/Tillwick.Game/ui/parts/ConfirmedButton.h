#pragma once

#include "Kiln/objects/Event.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

struct ScrollButtonResetHelper;

// For buttons that do what can't be undone: only the second tap does it, the first one shows a question. The
// question disappears after a while or with the button, and when another button asks or the list is scrolled.
class ConfirmedButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnDisabled() override { TakeBack(); }

    void Tap();
    bool IsAsking() const { return _question->IsSetActive(); }
    Kiln::Event<> OnConfirmed;

private:
    void TakeBack();

    Kiln::Need<const ScrollButtonResetHelper> _resetHelper{*this};
    Kiln::Ref<Kiln::SceneObject> _question;
    float _idleResetDelay = 5;
    Kiln::Subscription _idle;
};

} // namespace Quorvel::Tillwick
