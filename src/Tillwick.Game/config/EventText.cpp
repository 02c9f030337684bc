/*
 * Looks a key up in the localization service and shows the result at start. Init must run before
 * that, as the service pointer is null until then.
 */
#include "Tillwick.Game/config/EventText.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventText> listed;

void EventText::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventText>(info).Field("key", &EventText::key).Field("args", &EventText::args);
}

void EventText::OnStart() { SetText(key, {args.begin(), args.end()}); }

void EventText::SetText(const std::string& key, const std::vector<Kiln::FormatValue>& args) {
    // The parameters hide the fields of the same names, so showing another text leaves the stored
    // key and args unchanged.
    Get<Kiln::Text>()->SetText(localizationService->Text(key, args));
}

} // namespace Quorvel::Tillwick
