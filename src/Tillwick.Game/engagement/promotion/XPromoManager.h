#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Kiln {
class Settings;
}

namespace Quorvel::Tillwick {

class XPromoPlugin;

// The buttons to the game's pages on social networks. Each is there only where the settings name its page.
class XPromoManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Kiln::Settings& settings, const XPromoPlugin& plugin);
    static constexpr auto Injection = &XPromoManager::Init;

    Kiln::Stream<bool> HasFBPage() const { return Kiln::Just(!_facebookPage.empty()); }
    Kiln::Stream<bool> HasFBPlayerGroup() const { return Kiln::Just(!_facebookGroup.empty()); }
    Kiln::Stream<bool> HasInstagram() const { return Kiln::Just(!_instagram.empty()); }
    Kiln::Stream<bool> HasYoutube() const { return Kiln::Just(!_youtube.empty()); }

    void GotoFBPage();
    void GotoFBPlayerGroup();
    void GotoInstagram();
    void GotoYoutube();

private:
    const XPromoPlugin* _plugin = nullptr;
    std::string _facebookPage; // by its number, as is the group
    std::string _facebookGroup;
    std::string _instagram;
    std::string _youtube;
};

} // namespace Quorvel::Tillwick
