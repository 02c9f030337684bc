#include "Popups.h"

#include "Farm.h"

#include <algorithm>
#include <string_view>

namespace Quorvel::Tillwick {

// Some popups ignore the back key: taps their button, whatever its name is.
static void Close(Farm& farm, const std::string& popup) {
    farm.PressBack();
    for (const auto* button : {"claim", "collect", "accept", "ok", "discard", "close"})
        if (farm.Popup() != popup || farm.TapIfSeen(std::string("panel/") + button)) return;
}

std::vector<std::string> AnswerPopups(Farm& farm, const Answers& answers) {
    constexpr int most = 20;
    std::vector<std::string> opened;
    for (int count = 0;; ++count) {
        farm.Await();
        const auto popup = farm.Popup();
        if (popup.empty()) return opened;
        if (count == most) throw Kiln::Error(popup + " can't be closed");
        const bool isNew = std::ranges::find(opened, popup) == opened.end();
        // A popup that comes back after another one isn't counted again: it had only made way.
        if (isNew || opened.back() == popup) opened.push_back(popup);
        const auto answer = answers.find(popup);
        if (isNew && answer != answers.end()) answer->second(farm);
        if (farm.Popup() == popup) Close(farm, popup);
    }
}

void AllowMessages(Farm& farm) { farm.Drag("yes/way/knob", {700, 0}); }

bool IsOffer(const std::string& popup) {
    static constexpr std::string_view offers[] = {
        "BundleOfferPopup", "EarlyOfferPopup", "Plot5OfferPopup",          "ChainOfferPopup",
        "GemOfferPopup",    "NoAdsOfferPopup", "EventFarmFailedOfferPopup"};
    return std::ranges::find(offers, std::string_view(popup)) != std::end(offers);
}

} // namespace Quorvel::Tillwick
