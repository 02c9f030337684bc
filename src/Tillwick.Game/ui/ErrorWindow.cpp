/*
 * Fills a window with the localized title and description of an error, and on OK reports the
 * closing through the same data object before the window is destroyed.
 */
#include "Tillwick.Game/ui/ErrorWindow.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ErrorWindow> listed;

void ErrorWindow::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ErrorWindow>(info)
        .Field("Title", &ErrorWindow::_title)
        .Field("Description", &ErrorWindow::_description)
        .Operation("OnOkClicked", &ErrorWindow::OnOkClicked);
}

void ErrorWindow::Init(ErrorWindowData& data, const ILocalizationService& texts) {
    _data = &data;
    _title->SetText(texts.Text(data.TitleKey, data.TitleArgs));
    _description->SetText(texts.Text(data.DescriptionKey, data.DescriptionArgs));
}

void ErrorWindow::OnOkClicked() {
    // Fired first, so that whoever listens is told while this window still exists.
    _data->FireOnClosed();
    Object().Destroy();
}

} // namespace Quorvel::Tillwick
