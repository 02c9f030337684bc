#include "Quorvel.OT/OneTrustContentViewController.h"

#include "Kiln/base/Text.h"

#include <map>

namespace Quorvel {

void OneTrustContentViewController::Open(const std::string& page) {
    _history.push_back(page);
    Show(page);
}

void OneTrustContentViewController::Show(const std::string& page) {
    if (_page) _page->Object().Destroy();
    auto& window = _instantiator.Instantiate("Consent/" + page);
    window.KeepAcrossScenes();
    _page = *window.Get<ConsentPage>();
    if (page == "preferencecenter") _page->ShowChoices(_platform.Categories());
    if (page == "vendorlist") _page->ShowChoices(_platform.Vendors());
    _commands = _page->Message.Subscribe([this](const std::string& message) { OnMessage(message); });
}

void OneTrustContentViewController::GoBack() {
    _history.pop_back();
    _history.empty() ? Close() : Show(_history.back());
}

void OneTrustContentViewController::Close() {
    _commands.End();
    _platform.ClearOnClose();
    _history.clear();
    if (_page) _page->Object().Destroy();
}

void OneTrustContentViewController::OnMessage(const std::string& message) {
    static constexpr std::string_view link = "file://", scheme = "HTTPS://OTSDK/";
    if (message.starts_with(link)) return Open(message.substr(link.size()));
    if (!message.starts_with(scheme)) return;
    const auto words = Kiln::Split(message.substr(scheme.size()), '|');

    const auto acceptAll = [this] { _platform.AcceptAll(), Close(); };
    const auto rejectAll = [this] { _platform.RejectAll(), Close(); };
    const auto update = [&] { _platform.UpdateConsentValue(words.at(2), words.at(3) == "true"); };
    const std::map<std::string, std::function<void()>> commands = {
        {"banner|accept", acceptAll},
        {"banner|reject", rejectAll},
        {"preferencecenter|allowall", acceptAll},
        {"preferencecenter|rejectall", rejectAll},
        {"preferencecenter|updateconsentvalueforcategory", update},
        {"preferencecenter|confirmchoices", [this] { _platform.SaveChanges(), Close(); }},
        {"preferencecenter|back", [this] { _platform.ClearOnClose(), GoBack(); }},
        {"vendorlist|updateconsentvalueforvendor", update},
        {"vendorlist|back", [this] { GoBack(); }},
    };
    const auto command = commands.find(words.at(0) + "|" + words.at(1));
    if (command != commands.end()) command->second();
}

} // namespace Quorvel
