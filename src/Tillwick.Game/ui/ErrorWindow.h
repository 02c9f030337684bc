/*
 * Declares a window component that borrows its error data from Init until OK is clicked.
 */
#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/ui/ErrorWindowData.h"
#include "Tillwick.Game/config/ILocalizationService.h"

namespace Quorvel::Tillwick {

// Tells the player what went wrong, until it is closed.
class ErrorWindow : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(ErrorWindowData& data, const ILocalizationService& texts);
    static constexpr auto Injection = &ErrorWindow::Init;

    void OnOkClicked();

private:
    // Not owned: OnOkClicked uses it again, so the data must outlive the window's last click.
    ErrorWindowData* _data = nullptr;
    Kiln::Ref<Kiln::Text> _title;
    Kiln::Ref<Kiln::Text> _description;
};

} // namespace Quorvel::Tillwick
