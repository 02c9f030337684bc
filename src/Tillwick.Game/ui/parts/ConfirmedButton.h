#pragma once

#include "Kiln/objects/Event.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

struct ScrollButtonResetHelper;

// Spends gems only at the second tap: the first one shows the question. That goes when another button asks
// too, or the list is scrolled or left alone.
class ConfirmedButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    void Tap();
    Kiln::Event<> OnConfirmed;

private:
    Kiln::Need<const ScrollButtonResetHelper> _resetHelper{*this};
    Kiln::Ref<Kiln::SceneObject> _question;
};

} // namespace Quorvel::Tillwick
