/*
 * Copies the text that the label shows at the moment of the tap, and confirms it in the debug
 * menu's news line. The value must be set, as it is read without a check.
 */
#include "Tillwick.DebugMenu/DebugInfoLabel.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.DebugMenu/DebugMenuManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<DebugInfoLabel> listed;

void DebugInfoLabel::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DebugInfoLabel>(info)
        .Field("Value", &DebugInfoLabel::_value)
        .Operation("CopyToClipboard", &DebugInfoLabel::CopyToClipboard);
}

void DebugInfoLabel::CopyToClipboard() {
    Kiln::ApplicationFacts::Current().copyToClipboard(_value->GetText());
    DebugMenuManager::Tell("Copied: " + _value->GetText());
}

} // namespace Quorvel::Tillwick
