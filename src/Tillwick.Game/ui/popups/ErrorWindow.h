#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/ui/ErrorWindowData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

// Tells the player what went wrong, until it is closed.
class ErrorWindow : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    void OnOkClicked();

private:
    Kiln::Need<ErrorWindowData> _data{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Text> _title;
    Kiln::Ref<Kiln::Text> _description;
};

} // namespace Quorvel::Tillwick
