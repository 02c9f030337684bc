#pragma once

#include "Kiln/objects/Ref.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"

#include <map>
#include <vector>

namespace Quorvel {

class ConsentWindow;
class IErrorWindowService;

// Shows the pages of the consent platform over the game, and does what they ask for. A page sends commands
// such as "HTTPS://OTSDK/banner|accept", and has functions such as groupsChanged([...]) for what it must
// know.
class OneTrustContentViewController {
public:
    OneTrustContentViewController(Tillwick::IOneTrustSdk& platform, const GameInstantiator& instantiator,
                                  IErrorWindowService& errors)
        : _platform(platform), _instantiator(instantiator), _errors(errors) {}

    void LoadBanner();
    void LoadPreferenceCenter();
    // Without an answer. What wasn't saved is forgotten.
    void Close();
    // Told on a later tick when that has happened, also because no page could be shown.
    const Kiln::Subject<bool> OnClosed;

private:
    using Words = std::vector<std::string>; // of a command: the page, what it wants, and with what

    void Load(const char* window, const std::string& page);
    // Whoever has asked for the page is told that it can't be shown. Nobody has asked for a banner.
    void Fail(const std::string& page);
    void Finish();
    void GoBack();

    void OnMessage(const std::string& message);
    void OnCommand(const std::string& page, const std::string& command, const Words& arguments);
    void Update(const std::string& command, const Words& arguments);

    // Calls a function that every page has.
    void Call(const std::string& function, const std::string& argument = "") const;
    void TellState() const;

    Tillwick::IOneTrustSdk& _platform;
    const GameInstantiator& _instantiator;
    IErrorWindowService& _errors;
    Kiln::Ref<ConsentWindow> _window;
    std::string _address;                     // of the page that is shown
    std::map<std::string, double> _positions; // to which pages were scrolled
    Kiln::Subscription _backKey;
    Kiln::Subscription _patience;
    Kiln::Subscription _telling;
};

} // namespace Quorvel
