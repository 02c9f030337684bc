/*
 * Looks up a text by its key and arguments and hands it to the text component; OnStart does this
 * with the two fields registered here.
 */
#include "Tillwick.Game/texts/EventText.h"

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventText> listed;

void EventText::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventText>(info).Field("key", &EventText::key).Field("args", &EventText::args);
}

void EventText::SetText(const std::string& localeKey, const std::vector<Kiln::FormatValue>& localeArgs) {
    Get<Kiln::Text>()->SetText(localizationService->Text(localeKey, localeArgs));
}

} // namespace Quorvel::Tillwick
