#pragma once

#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/config/ILocalizationService.h"

namespace Quorvel::Tillwick {

// Writes the text of a key into the text component beside it, once. It is for windows that are open for a
// moment, such as those about an event.
class EventText : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const ILocalizationService& localization) { localizationService = &localization; }
    static constexpr auto Injection = &EventText::Init;
    void OnStart() override;

    void SetText(const std::string& key, const std::vector<Kiln::FormatValue>& args = {});

    std::string key;
    std::vector<std::string> args;

private:
    const ILocalizationService* localizationService = nullptr;
};

} // namespace Quorvel::Tillwick
