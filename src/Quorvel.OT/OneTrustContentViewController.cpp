/*
 * Runs the life of a consent page, from the tap that opens it to the answer that closes it. Load
 * creates a window and passes it callbacks; the page's messages go through OnMessage to OnCommand,
 * which changes the platform's consents or moves between pages. TellState sends the resulting
 * state back to the page. Every way out goes through Finish, but only Close drops unsaved changes
 * and publishes OnClosed. A null _window means that no page is active, even while the old one
 * still slides out.
 */
#include "Quorvel.OT/OneTrustContentViewController.h"

#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"
#include "Kiln/http/Url.h"
#include "Quorvel.OT/ConsentWindow.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/ui/IErrorWindowService.h"

#include <algorithm>

namespace Quorvel {

using Kiln::Json;
using Tillwick::ConsentScope;

static constexpr double LoadTimeoutSeconds = 10;

// Also tells Fail and GoBack which page gets special treatment.
static constexpr const char* Banner = "banner.html";

// Pages that may send all commands. Others, such as the age gate, only show a text.
static constexpr std::string_view Pages[] = {
    "banner",  "preferencecenter", "purposedetails", "customillustration",
    "sdklist", "vendorlist",       "vendordetails"};

static std::string InSmallLetters(std::string text) {
    // Takes unsigned characters, because tolower is undefined for negative values other than EOF.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

// Returns the colours that a page's data may contain.
static Json ColoursOf(const Json& data) {
    Json colours(Json::Kind::Object);
    // Looks at the top level only: "buttonColor" is kept, "groups" is not.
    for (const auto& [name, value] : data.Members())
        if (InSmallLetters(name).find("color") != std::string::npos) colours.Add(name, value);
    return colours;
}

// Reduces each group to its id and switch states. Without a list of groups the result is empty,
// and TellState doesn't send it.
static Json GroupsOf(const Json& data) {
    Json groups(Json::Kind::Array);
    const auto* all = data.Find("groups");
    if (!all) return groups;
    for (const auto& group : all->Items()) {
        Json state(Json::Kind::Object);
        for (const auto* field : {"CustomGroupId", "uiControlState", "uiControlState_LI"})
            if (const auto* value = group.Find(field)) state.Add(field, *value);
        groups.Add(state);
    }
    return groups;
}

void OneTrustContentViewController::LoadBanner() { Load("Consent/Banner", Banner); }

void OneTrustContentViewController::LoadPreferenceCenter() {
    Load("Consent/Preferences", "preference-center.html");
}

void OneTrustContentViewController::Load(const char* window, const std::string& page) {
    // The old window goes at once, without a slide, and OnClosed isn't sent for it.
    if (_window) _window->Object().Destroy(); // a second tap replaces the page
    auto& object = _instantiator.Instantiate(window);
    object.KeepAcrossScenes();
    _window = *object.Get<ConsentWindow>();
    _backKey = _window->BackPressed.Subscribe([this](bool) { GoBack(); });
    // Remembered positions belong to the window that was just replaced.
    _positions.clear();
    // Ends with the page's "didloaddata" command, not with OnLoaded: a page that loads but never
    // gets its data fails too.
    _loadTimeout = Kiln::MainThread().After(LoadTimeoutSeconds, [this, page] {
        Debug::LogWarning("[Consents] The page hasn't loaded in time");
        Fail(page);
    });
    // Loading also writes the page files, and an error there should close the window like any
    // other failure.
    try {
        _window->Load(page, _platform,
                      {.OnMessage = [this](const std::string& text) { OnMessage(text); },
                       .OnStarted = [this](const std::string& address) { _address = address; },
                       .OnLoaded = [this](const std::string&) { TellState(); },
                       .OnFailed = [this, page](const std::string&) { Fail(page); }});
    } catch (const std::exception& error) {
        Debug::LogException(error);
        Fail(page);
    }
}

void OneTrustContentViewController::Fail(const std::string& page) {
    // A timeout and a load error can both report the same page. The first one clears _window, so
    // the player sees one error at most.
    if (!_window) return; // already closing
    Close();
    if (page != Banner) _errors.Show(std::make_shared<ErrorWindowData>("Error.Title", "Error.Something"));
}

void OneTrustContentViewController::Close() {
    // A second call does nothing, so OnClosed isn't sent twice for a window.
    if (!_window) return;
    _platform.ClearOnClose();
    Finish();
    // Close can run inside a callback of the page or inside Load. The delay lets that call return
    // before listeners react.
    _pendingNotification = Kiln::MainThread().After(0, [this] { OnClosed.Publish(true); });
}

void OneTrustContentViewController::Finish() {
    _loadTimeout.End();
    _backKey.End();
    if (_window) _window->SlideOut();
    // The window destroys itself after its slide. From here on, its commands are ignored.
    _window = nullptr;
}

// On the first page, going back closes the window.
void OneTrustContentViewController::GoBack() {
    auto& view = _window->View();
    if (_address.ends_with(Banner)) return; // the banner must be answered
    if (!view.CanGoBack()) return Close();
    // Leaving the preference center drops unsaved changes, while going back from its subpages
    // keeps them.
    if (_address.ends_with("/preference-center.html")) _platform.ClearOnClose();
    view.GoBack();
}

void OneTrustContentViewController::OnMessage(const std::string& message) {
    static constexpr std::string_view scheme = "HTTPS://OTSDK/";
    // Unescaping comes before the split, so an escaped "|" separates words too.
    const auto text = Kiln::UnescapeFromUrl(message);
    if (!Kiln::EqualsInAnyCase(text.substr(0, scheme.size()), scheme)) {
        if (text.starts_with("http")) Kiln::ApplicationFacts::Current().openLink(text);
        return;
    }
    auto words = Kiln::Split(text.substr(scheme.size()), '|');
    if (words.size() < 2 || !_window) return; // a closing page may still send commands
    // Page and command are compared in small letters. The arguments keep their case, since they
    // contain ids.
    const auto page = InSmallLetters(words[0]), command = InSmallLetters(words[1]);
    words.erase(words.begin(), words.begin() + 2);
    words.resize(std::max<std::size_t>(words.size(), 3));
    OnCommand(page, command, words);
}

void OneTrustContentViewController::OnCommand(const std::string& page, const std::string& command,
                                              const Arguments& arguments) {
    const bool isBanner = page == "banner", isPreferenceCenter = page == "preferencecenter";
    // Decides through the platform, then calls Finish rather than Close, which would clear changes
    // and report a closing without an answer.
    const auto answer = [this](void (Tillwick::IOneTrustSdk::*decide)()) {
        (_platform.*decide)();
        Finish();
    };
    // These two commands are accepted from any page, so they stand before the check of Pages.
    if (command == "readyfordata") return Call("doDataBinding");
    if (command == "tapped") return _window->PlayTap();
    if (std::ranges::find(Pages, page) == std::end(Pages)) return;
    if (command == "didloaddata") {
        _loadTimeout.End();
        // The page has waited below the screen until now. Only the banner chooses its height.
        _window->SlideIn(isBanner ? InSmallLetters(arguments[0]) : "full");
        TellState();
        if (_positions.contains(page)) Call("updateScrollPosition", Json(_positions[page]).Print());
        return;
    }
    if (command == "rememberposition") {
        _positions[page] = std::atof(arguments[0].c_str());
        return;
    }
    if (command.starts_with("updateconsentvalue")) return Update(command, arguments);

    if (isBanner && command == "accept") return answer(&Tillwick::IOneTrustSdk::AcceptAll);
    // Closing the banner counts as a refusal, unlike closing other pages, which decides nothing.
    if (isBanner && (command == "reject" || command == "close"))
        return answer(&Tillwick::IOneTrustSdk::RejectAll);
    if (isPreferenceCenter && command == "allowall") return answer(&Tillwick::IOneTrustSdk::AcceptAll);
    if (isPreferenceCenter && command == "rejectall") return answer(&Tillwick::IOneTrustSdk::RejectAll);
    if (isPreferenceCenter && command == "confirmchoices")
        return answer(&Tillwick::IOneTrustSdk::SaveChanges);
    // Vendor details go back on any command that gets this far, even "close", so this must stand
    // before the next line.
    if (command == "back" || page == "vendordetails") return GoBack();
    if (command == "close") Close();
}

void OneTrustContentViewController::Update(const std::string& command, const Arguments& arguments) {
    // By command: what kind of consents it changes, and the positions of two of its arguments. The first
    // lists the ids of these consents, the second is their new value.
    static const std::map<std::string, std::tuple<ConsentScope, int, int>> updates = {
        {"updateconsentvalueforcategory", {ConsentScope::Category, 0, 1}},
        {"updateconsentvalueforcategoryli", {ConsentScope::CategoryInterest, 0, 1}},
        {"updateconsentvalueforvendor", {ConsentScope::Vendor, 0, 1}},
        {"updateconsentvalueforvendors", {ConsentScope::Vendor, 1, 0}},
        {"updateconsentvalueforvendorlegitimateinterest", {ConsentScope::VendorInterest, 0, 1}},
        {"updateconsentvalueforgooglevendor", {ConsentScope::GoogleVendor, 0, 1}},
        {"updateconsentvalueforgooglevendors", {ConsentScope::GoogleVendor, 1, 0}},
        {"updateconsentvalueforsdk", {ConsentScope::Sdk, 0, 1}},
        {"updateconsentvalueforsdks", {ConsentScope::Sdk, 0, 1}},
    };
    const auto update = updates.find(command);
    if (update == updates.end()) return;
    const auto& [scope, ids, value] = update->second;
    // Anything other than these two spellings withdraws the consent.
    const bool isGranted = arguments[value] == "true" || arguments[value] == "1";
    // For "updateconsentvalueforvendors|1|v1,v2", value is argument 0 and ids is argument 1, so v1
    // and v2 are both granted.
    for (const auto& id : Kiln::Split(arguments[ids], ','))
        _platform.UpdateConsentValue(scope, id, isGranted, arguments[2] == "true");
    TellState();
}

void OneTrustContentViewController::Call(const std::string& function, const std::string& argument) const {
    // The argument is inserted as script source, so it must be a valid expression, such as printed
    // JSON. "f" and "[1]" become "window.f?.([1])".
    _window->View().EvaluateScript("window." + function + "?.(" + argument + ")");
}

// Sends the page all data that it may show, because a page to which the player returns still shows its old
// data.
void OneTrustContentViewController::TellState() const {
    // OnLoaded can still arrive while a closed window slides out.
    if (!_window) return;
    const auto tell = [this](const char* function, const Json& news) {
        // Empty objects and arrays are skipped, so the page keeps what it has.
        if (!news.Members().empty() || !news.Items().empty()) Call(function, news.Print());
    };
    const auto preferences = _platform.DataForPreferenceCenter();
    tell("groupsChanged", GroupsOf(preferences));
    tell("reflectUnsavedChanges", _platform.UnsavedStates(ConsentScope::Vendor));
    tell("reflectUnsavedChangesGoogle", _platform.UnsavedStates(ConsentScope::GoogleVendor));
    tell("sdkListConsentsChanged", _platform.UnsavedStates(ConsentScope::Sdk));
    tell("pcColorsChanged", ColoursOf(preferences));
    tell("bannerColorsChanged", ColoursOf(_platform.DataForBanner()));
    tell("vendorColorsChanged", ColoursOf(_platform.DataForVendorList()));
    tell("refreshDsidInfo", _platform.DataSubject());
}

} // namespace Quorvel
