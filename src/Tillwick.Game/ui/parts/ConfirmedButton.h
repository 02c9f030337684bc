#pragma once

#include "Kiln/objects/Event.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

struct ScrollButtonResetHelper;

// Does what can't be taken back only at the second tap: the first one shows the question. That goes when it
// is left alone or hidden, another button asks too, or the list is scrolled.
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
