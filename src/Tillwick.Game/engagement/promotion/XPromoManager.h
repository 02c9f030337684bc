#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameSettings;
class XPromoPlugin;

// The buttons to the game's pages on social networks. Each is only shown if the settings name its page.
class XPromoManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> HasFBPage() const;
    Kiln::Stream<bool> HasFBPlayerGroup() const;
    Kiln::Stream<bool> HasInstagram() const;
    Kiln::Stream<bool> HasYoutube() const;

    void GotoFBPage();
    void GotoFBPlayerGroup();
    void GotoInstagram();
    void GotoYoutube();

private:
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<const XPromoPlugin> _plugin{*this};
};

} // namespace Quorvel::Tillwick
