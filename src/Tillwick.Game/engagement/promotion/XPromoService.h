#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/engagement/promotion/XPromoApp.h"

#include <vector>

namespace Quorvel::Tillwick {

class GameSettings;
class XPromoPlugin;

// Promotes the maker's other games in turn, each for a while.
class XPromoService : public Kiln::IDisposable {
public:
    XPromoService(const XPromoPlugin& plugin, const GameSettings& settings);
    void Dispose() override { _rotation.End(); }

    // The game whose turn it is, or null when there is none to promote.
    Kiln::Property<const XPromoApp*> ChangeApp{nullptr};
    void SetNextXPromoApp();

private:
    std::vector<const XPromoApp*> _apps;
    std::size_t _next = 0;
    Kiln::Subscription _rotation;
};

} // namespace Quorvel::Tillwick
