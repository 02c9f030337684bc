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

// Shows the pages of the consent platform over the game, and runs the commands that they send, such as
// "HTTPS://OTSDK/banner|accept". Pages get their data through functions such as groupsChanged([...]).
class OneTrustContentViewController {
public:
    OneTrustContentViewController(Tillwick::IOneTrustSdk& platform, const GameInstantiator& instantiator,
                                  IErrorWindowService& errors)
        : _platform(platform), _instantiator(instantiator), _errors(errors) {}

    void LoadBanner();
    void LoadPreferenceCenter();
    // Closes the page without an answer, and drops unsaved changes.
    void Close();
    // Sent on a later tick after Close, also if a page couldn't be shown.
    const Kiln::Subject<bool> OnClosed;

private:
    using Arguments = std::vector<std::string>;

    void Load(const char* window, const std::string& page);
    // Closes a page that can't be shown. Tells the player, unless it is the banner, which they haven't asked
    // for.
    void Fail(const std::string& page);
    void Finish();
    void GoBack();

    void OnMessage(const std::string& message);
    void OnCommand(const std::string& page, const std::string& command, const Arguments& arguments);
    void Update(const std::string& command, const Arguments& arguments);

    // Calls a function of the page, if the page has it.
    void Call(const std::string& function, const std::string& argument = "") const;
    void TellState() const;

    Tillwick::IOneTrustSdk& _platform;
    const GameInstantiator& _instantiator;
    IErrorWindowService& _errors;
    Kiln::Ref<ConsentWindow> _window;
    std::string _address;                     // of the page on the screen
    std::map<std::string, double> _positions; // scroll positions by page
    Kiln::Subscription _backKey;
    Kiln::Subscription _loadTimeout;
    Kiln::Subscription _pendingNotification;
};

} // namespace Quorvel
