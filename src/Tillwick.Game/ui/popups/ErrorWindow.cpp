/*
 * Fills the two texts from the error's data once, when the window is created. The OK button
 * reports the closing to that data and then removes the window.
 */
#include "Tillwick.Game/ui/popups/ErrorWindow.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ErrorWindow> listed;

void ErrorWindow::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ErrorWindow>(info)
        .Field("Title", &ErrorWindow::_title)
        .Field("Description", &ErrorWindow::_description)
        .Operation("OnOkClicked", &ErrorWindow::OnOkClicked);
}

void ErrorWindow::OnCreated() {
    _title->SetText(_texts->Text(_data->TitleKey, _data->TitleArgs));
    _description->SetText(_texts->Text(_data->DescriptionKey, _data->DescriptionArgs));
}

void ErrorWindow::OnOkClicked() {
    // Comes before Destroy, while this component and its data are certainly still there.
    _data->FireOnClosed();
    Object().Destroy();
}

} // namespace Quorvel::Tillwick
