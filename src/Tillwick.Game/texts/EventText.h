#pragma once

#include "Kiln/objects/Component.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

// Writes the text of a key into the text component beside it, once. For the screens of an event, whose
// location may have texts of its own. These screens are never open while the language changes.
class EventText : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override { SetText(key, {args.begin(), args.end()}); }
    void SetText(const std::string& localeKey, const std::vector<Kiln::FormatValue>& localeArgs = {});

    std::string key;
    std::vector<std::string> args;

private:
    Kiln::Need<const ILocalizationService> localizationService{*this};
};

} // namespace Quorvel::Tillwick
