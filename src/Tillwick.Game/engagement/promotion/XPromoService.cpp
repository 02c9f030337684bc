/*
 * Turns the promoted codes in the settings into a list of known games, publishes the first one at
 * once, and then lets a timer publish the next.
 */
#include "Tillwick.Game/engagement/promotion/XPromoService.h"

#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"

#include <algorithm>

namespace Quorvel::Tillwick {

XPromoService::XPromoService(const XPromoPlugin& plugin, const GameSettings& settings) {
    // Settings from the server may name games that this version doesn't know yet.
    for (const auto& code : settings.XPromotedApps) {
        const auto app = std::ranges::find(plugin.Apps, code, &XPromoApp::Code);
        // These pointers lead into the plugin's own list, so the plugin must outlive this service.
        if (app != plugin.Apps.end()) _apps.push_back(&*app);
    }
    SetNextXPromoApp();
    _rotation = Kiln::Interval(std::max(1, settings.XPromoDuration)).Subscribe([this](std::int64_t) {
        SetNextXPromoApp();
    });
}

void XPromoService::SetNextXPromoApp() {
    if (_apps.empty()) return;
    ChangeApp.Set(_apps[_next]);
    // Wraps at the end: with three games the turns go 0, 1, 2, 0.
    _next = (_next + 1) % _apps.size();
}

} // namespace Quorvel::Tillwick
