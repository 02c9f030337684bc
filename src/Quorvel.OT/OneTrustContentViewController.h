#pragma once

#include "Kiln/objects/Ref.h"
#include "Quorvel.OT/ConsentPage.h"

namespace Quorvel {

// Shows the pages of the consent platform over the game, one at a time, and does what they ask for.
class OneTrustContentViewController {
public:
    OneTrustContentViewController(Tillwick::IOneTrustSdk& platform, const GameInstantiator& instantiator)
        : _platform(platform), _instantiator(instantiator) {}

    void LoadBanner() { Open("banner"); }
    void LoadPreferenceCenter() { Open("preferencecenter"); }
    // What wasn't saved is forgotten.
    void Close();

private:
    void Open(const std::string& page);
    void Show(const std::string& page);
    void GoBack();
    void OnMessage(const std::string& message);

    Tillwick::IOneTrustSdk& _platform;
    const GameInstantiator& _instantiator;
    std::vector<std::string> _history; // the page that is shown is the last one
    Kiln::Ref<ConsentPage> _page;
    Kiln::Subscription _commands; // of that page; one that was left may still be touched in the same frame
};

} // namespace Quorvel
