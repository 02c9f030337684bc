#pragma once

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;
class ISystemDialog;

// Opens pages outside the game: terms, surveys and shops.
class WebPages {
public:
    WebPages(ISystemDialog& dialog, const ILocalizationService& texts) : _dialog(dialog), _texts(texts) {}

    // Where the page has no address, a dialog says that it is a test, in the text of that key.
    void Open(const std::string& address, const std::string& testKey, const std::string& name = "") const;

private:
    ISystemDialog& _dialog;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
