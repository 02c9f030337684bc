#pragma once

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;
class ISystemDialog;

// Opens pages outside the game: terms, surveys and shops.
class WebPages {
public:
    WebPages(ISystemDialog& dialog, const ILocalizationService& texts) : _dialog(dialog), _texts(texts) {}

    // If the address is empty, a dialog with the text of testKey says that the page is only a test.
    void Open(const std::string& address, const std::string& testKey, const std::string& name = "") const;

private:
    ISystemDialog& _dialog;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
