/*
 * Runs a web page without a window of its own, on behalf of a game at the other end of a channel.
 * Text commands come in through RunCommands, and Do passes them on to WebKit. Pictures go the
 * other way: Show copies them to _pixels and announces them, and the game's "taken" lets the page
 * draw the next one. Loading events, tapped links and script messages arrive in static handlers,
 * which get the Page as their last argument and report to the game.
 */
#include "web-engine/Page.h"

#include <wayland-server.h>

#include <cmath>
#include <cstdio>
#include <cstring>
#include <memory>

namespace WebEngine {

namespace {

// Gives each page an object "Kiln" for messages to the game, and reports script errors.
constexpr const char* messenger = R"({
    const {message, fault} = webkit.messageHandlers;
    window.Kiln = {call: text => message.postMessage(String(text))};
    addEventListener('error', event => fault.postMessage(`${event.message} in ${event.filename}:${event.lineno}`));
    addEventListener('unhandledrejection', event => fault.postMessage(String(event.reason)));
})";

// Hides scroll bars: fingers don't need them, and they would cover parts of the page.
constexpr const char* style = "::-webkit-scrollbar { display: none }";

// Input events carry milliseconds, while GLib counts microseconds: 5,000,000 becomes 5000. The 32
// bits wrap around after about 49 days.
std::uint32_t Now() { return static_cast<std::uint32_t>(g_get_monotonic_time() / 1000); }

} // namespace

Page::Page(Kiln::PageChannel& game, std::uint32_t* pixels) : _game(game), _pixels(pixels) {
    // The order matters: the library must be loaded before anything else of WPE is used, and
    // shared memory must be set up before the exporter is created. Shared memory lets Show read
    // the pictures with the processor.
    wpe_loader_init("libWPEBackend-fdo-1.0.so.1");
    wpe_fdo_initialize_shm();
    // Static because the exporter keeps using this table after the constructor has returned.
    static const wpe_view_backend_exportable_fdo_client client = {
        .export_shm_buffer = [](void* page, wpe_fdo_shm_exported_buffer* buffer) {
            static_cast<Page*>(page)->Show(buffer);
        }};
    // The size holds until the first "size" command. WPE hands "this" back as the first argument
    // of the callback above.
    _pictures = wpe_view_backend_exportable_fdo_create(&client, this, 360, 640);
    _backend = wpe_view_backend_exportable_fdo_get_view_backend(_pictures);
    MakeView();
    // WebKit holds back drawing for a page that it takes to be hidden, and there is no window here
    // to tell it otherwise.
    wpe_view_backend_add_activity_state(_backend, wpe_view_activity_state_visible |
                                                      wpe_view_activity_state_focused |
                                                      wpe_view_activity_state_in_window);
}

// The backend, network session and content manager can be given only when the view is created, so
// they must be complete by then.
void Page::MakeView() {
    // Ephemeral: cookies, caches and other page data stay in memory and end with the session.
    auto* network = webkit_network_session_new_ephemeral();
    CutOff(network);
    auto* settings =
        webkit_settings_new_with_settings("enable-dns-prefetching", FALSE, "enable-media", FALSE,
                                          "enable-webaudio", FALSE, "enable-webgl", FALSE, nullptr);
    auto* backend = webkit_web_view_backend_new(_backend, nullptr, nullptr);
    _view = WEBKIT_WEB_VIEW(g_object_new(WEBKIT_TYPE_WEB_VIEW, "backend", backend, networkSessionProperty,
                                         network, "user-content-manager", MakeContent(), "settings", settings,
                                         nullptr));
    // An alpha of 0 leaves the picture transparent wherever the page paints no background.
    WebKitColor clear{0, 0, 0, 0};
    webkit_web_view_set_background_color(_view, &clear);
    g_signal_connect(_view, "load-changed", G_CALLBACK(OnLoadChanged), this);
    g_signal_connect(_view, "load-failed", G_CALLBACK(OnLoadFailed), this);
    g_signal_connect(_view, "decide-policy", G_CALLBACK(OnDecidePolicy), this);
    g_signal_connect(_view, "web-process-terminated", G_CALLBACK(OnProcessEnded), this);
}

// Sends web requests to a proxy on port 0, where nothing can listen, so they fail; pages from
// files need no proxy and still load. The session copies the settings, which is why they are freed
// here.
void Page::CutOff(WebKitNetworkSession* network) {
    auto* nowhere = webkit_network_proxy_settings_new("http://127.0.0.1:0", nullptr);
    webkit_network_session_set_proxy_settings(network, WEBKIT_NETWORK_PROXY_MODE_CUSTOM, nowhere);
    webkit_network_proxy_settings_free(nowhere);
}

WebKitUserContentManager* Page::MakeContent() {
    auto* content = webkit_user_content_manager_new();
    constexpr auto allFrames = WEBKIT_USER_CONTENT_INJECT_ALL_FRAMES;
    // Runs before the page's own scripts, so that these can call window.Kiln from the start, in
    // inner frames too.
    webkit_user_content_manager_add_script(
        content, webkit_user_script_new(messenger, allFrames, WEBKIT_USER_SCRIPT_INJECT_AT_DOCUMENT_START,
                                        nullptr, nullptr));
    webkit_user_content_manager_add_style_sheet(
        content,
        webkit_user_style_sheet_new(style, allFrames, WEBKIT_USER_STYLE_LEVEL_USER, nullptr, nullptr));
    // Connected before the handlers are registered, so that no message is lost in between. The
    // part after "::" must match the registered name, which is also the name that the messenger
    // script uses.
    g_signal_connect(content, "script-message-received::message", G_CALLBACK(OnMessage), this);
    g_signal_connect(content, "script-message-received::fault", G_CALLBACK(OnFault), this);
    for (const char* kind : {"message", "fault"})
        webkit_user_content_manager_register_script_message_handler(content, kind, nullptr);
    return content;
}

// Carries out the waiting commands in the order of their arrival, until Receive has none left.
void Page::RunCommands() {
    while (const auto command = _game.Receive())
        Do(*command);
}

// Splits a command at its first space: "zoom 150" gives "zoom" and "150". Unknown commands do
// nothing.
void Page::Do(const std::string& command) {
    const auto space = command.find(' ');
    const std::string what = command.substr(0, space);
    // A command without a space, such as "back", needs the check: npos + 1 is 0, so substr would
    // return the whole command.
    const std::string rest = space == std::string::npos ? "" : command.substr(space + 1);
    if (what == "size") Resize(rest);
    if (what == "hook") _hookedPattern = rest;
    if (what == "load") webkit_web_view_load_uri(_view, rest.c_str());
    if (what == "back") webkit_web_view_go_back(_view);
    if (what == "reload") webkit_web_view_reload_bypass_cache(_view);
    if (what == "zoom") ZoomText(rest);
    // The result is dropped; "ask" is the command for scripts that return something.
    if (what == "script")
        webkit_web_view_evaluate_javascript(_view, rest.c_str(), -1, nullptr, nullptr, nullptr, nullptr,
                                            nullptr);
    if (what == "ask") Ask(rest);
    if (what == "touch") Touch(rest);
    if (what == "type") Type(rest);
    // Until this arrives, WebKit waits with its next picture, so the game can read _pixels without
    // their being overwritten.
    if (what == "taken") wpe_view_backend_exportable_fdo_dispatch_frame_complete(_pictures);
}

// Takes width, height and scale: "360 640 2.5" is a page of 360 by 640 units, with 2.5 pixels to a
// unit.
void Page::Resize(const std::string& size) {
    std::sscanf(size.c_str(), "%f %f %f", &_width, &_height, &_scale);
    Scale();
}

void Page::Scale() {
    // Zooming the page spaces letters evenly and ends borders on whole pixels, but rules out a separate text
    // size.
    const bool zoomsPage = _textZoom == 1;
    // Both ways give a picture of the same size. For 360 by 640 at scale 2.5, zooming the page
    // lays it out on 900 by 1600 with a device scale of 1. With text at 150 percent, the view
    // stays at 360 by 640, the device scale is 2.5, and only the text is zoomed by 1.5.
    const float pixels = zoomsPage ? _scale : 1;
    wpe_view_backend_dispatch_set_size(_backend, static_cast<std::uint32_t>(std::lround(_width * pixels)),
                                       static_cast<std::uint32_t>(std::lround(_height * pixels)));
    wpe_view_backend_dispatch_set_device_scale_factor(_backend, zoomsPage ? 1 : _scale);
    webkit_settings_set_zoom_text_only(webkit_web_view_get_settings(_view), !zoomsPage);
    webkit_web_view_set_zoom_level(_view, zoomsPage ? _scale : _textZoom);
}

void Page::ZoomText(const std::string& percent) {
    // "100" gives exactly 1, the value for which Scale zooms the whole page.
    _textZoom = std::stof(percent) / 100;
    Scale();
}

// Takes a number and the body of a function: "7 return document.title" is answered with "answer 7"
// and the title as JSON. Answers come later and not necessarily in order, so the number tells the
// game which question is meant.
void Page::Ask(const std::string& question) {
    struct Asker {
        Page* page;
        std::string number;
    };
    const auto space = question.find(' ');
    const auto answer = [](GObject* view, GAsyncResult* result, gpointer data) {
        // Takes back the Asker that was released to the C callback below, so it is deleted on any
        // way out.
        const std::unique_ptr<Asker> asker(static_cast<Asker*>(data));
        auto* value =
            webkit_web_view_call_async_javascript_function_finish(WEBKIT_WEB_VIEW(view), result, nullptr);
        // There is no value if the script has failed; Tell then gets a null text.
        char* json = value ? jsc_value_to_json(value, 0) : nullptr;
        asker->page->Tell("answer " + asker->number, json);
        g_free(json);
        g_clear_object(&value);
    };
    webkit_web_view_call_async_javascript_function(_view, question.c_str() + space + 1, -1, nullptr, nullptr,
                                                   nullptr, nullptr, answer,
                                                   new Asker{this, question.substr(0, space)});
}

// Reads one finger's event: "d 120 300" presses at that point, "m" moves, and any other letter
// lifts the finger.
void Page::Touch(const std::string& touch) {
    char what = 0;
    wpe_input_touch_event_raw point{.time = Now()};
    std::sscanf(touch.c_str(), "%c %d %d", &what, &point.x, &point.y);
    point.type = what == 'd'   ? wpe_input_touch_event_type_down
                 : what == 'm' ? wpe_input_touch_event_type_motion
                               : wpe_input_touch_event_type_up;
    wpe_input_touch_event event{&point, 1, point.type, 0, point.time, 0};
    wpe_view_backend_dispatch_touch_event(_backend, &event);
}

void Page::Type(const std::string& text) {
    // Steps by characters, not bytes: an accented letter of two bytes must become a single key.
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at))
        PressKey(wpe_unicode_to_key_code(g_utf8_get_char(at)));
}

void Page::PressKey(std::uint32_t key) {
    // The release must follow, or the key would count as held down.
    for (const bool isDown : {true, false}) {
        wpe_input_keyboard_event event{Now(), key, 0, isDown, 0};
        wpe_view_backend_dispatch_keyboard_event(_backend, &event);
    }
}

void Page::Show(wpe_fdo_shm_exported_buffer* buffer) {
    auto* picture = wpe_fdo_shm_exported_buffer_get_shm_buffer(buffer);
    const auto width = static_cast<std::size_t>(wl_shm_buffer_get_width(picture));
    const auto height = static_cast<std::size_t>(wl_shm_buffer_get_height(picture));
    const auto stride = static_cast<std::size_t>(wl_shm_buffer_get_stride(picture));
    if (width * height * 4 <= Kiln::PageChannel::pixelBytes) {
        wl_shm_buffer_begin_access(picture);
        const auto* from = static_cast<const char*>(wl_shm_buffer_get_data(picture));
        // Copies row by row, because rows in the buffer may be padded: with a width of 100 and a
        // stride of 448, only 400 bytes of each row are taken. In _pixels, the rows follow each
        // other without gaps.
        for (std::size_t row = 0; row < height; ++row)
            std::memcpy(_pixels + row * width, from + row * stride, width * 4);
        wl_shm_buffer_end_access(picture);
        // Sent only after the copy is complete, since the game may read the pixels as soon as it
        // hears of them.
        _game.Send("picture " + std::to_string(width) + " " + std::to_string(height));
    }
    // Gives the buffer back for reuse, whether or not it was copied. This doesn't ask for the next
    // picture; "taken" does.
    wpe_view_backend_exportable_fdo_dispatch_release_shm_exported_buffer(_pictures, buffer);
}

// Runs at each stage of loading, and reports each time whether there is a page to go back to.
// WebKit also signals the end of a load that failed, so _hasFailed keeps "loaded" from following
// an error.
void Page::OnLoadChanged(WebKitWebView* view, WebKitLoadEvent event, Page* page) {
    page->_game.Send(webkit_web_view_can_go_back(view) ? "history yes" : "history no");
    const char* address = webkit_web_view_get_uri(view);
    if (event == WEBKIT_LOAD_STARTED) {
        page->_hasFailed = false;
        page->_game.Send("loading");
    } else if (event == WEBKIT_LOAD_COMMITTED) {
        page->_hasPage = true;
        page->Tell("started", address);
    } else if (event == WEBKIT_LOAD_FINISHED && !page->_hasFailed) {
        page->Tell("loaded", address);
    }
}

gboolean Page::OnLoadFailed(WebKitWebView*, WebKitLoadEvent, const char* address, GError* error, Page* page) {
    if (g_error_matches(error, WEBKIT_NETWORK_ERROR, WEBKIT_NETWORK_ERROR_CANCELLED))
        return TRUE; // another page is loading
    page->_hasFailed = true;
    // After an "error", the previous page stays. After "failed", there is nothing to show.
    page->Tell(page->_hasPage ? "error" : "failed", (std::string(address) + ": " + error->message).c_str());
    // TRUE keeps WebKit from showing an error page of its own.
    return TRUE;
}

gboolean Page::OnDecidePolicy(WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type,
                              Page* page) {
    // FALSE leaves responses to WebKit's default. The cast below fits only the other kinds of
    // decision, which are about navigation and new windows.
    if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) return FALSE;
    auto* action =
        webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
    page->MayLoad(action) ? webkit_policy_decision_use(decision) : webkit_policy_decision_ignore(decision);
    return TRUE;
}

// The hook comes first, so it catches local pages too; its pattern may match anywhere in the
// address. Other than that, only local pages load. A tapped link to elsewhere is reported to the
// game instead, and anything that the page opens by itself is dropped silently.
bool Page::MayLoad(WebKitNavigationAction* action) {
    const char* address = webkit_uri_request_get_uri(webkit_navigation_action_get_request(action));
    if (!_hookedPattern.empty() &&
        g_regex_match_simple(_hookedPattern.c_str(), address, GRegexCompileFlags(0), GRegexMatchFlags(0))) {
        Tell("hooked", address);
        return false;
    }
    if (g_str_has_prefix(address, "file:") || g_str_has_prefix(address, "about:")) return true;
    if (webkit_navigation_action_is_user_gesture(action)) Tell("link", address);
    return false;
}

void Page::OnProcessEnded(WebKitWebView*, WebKitWebProcessTerminationReason, Page* page) {
    // Sent as "failed" even if a page was loaded, because nothing is left to show it.
    page->Tell("failed", "The page's process has ended.");
}

void Page::OnMessage(WebKitUserContentManager*, ScriptMessage* message, Page* page) {
    page->SendScriptText("message", message);
}

void Page::OnFault(WebKitUserContentManager*, ScriptMessage* message, Page* page) {
    page->SendScriptText("fault", message);
}

// JavaScriptCore returns a newly allocated text, which must be freed here after Tell has used it.
void Page::SendScriptText(const std::string& what, ScriptMessage* message) {
    char* text = jsc_value_to_string(ValueOf(message));
    Tell(what, text);
    g_free(text);
}

} // namespace WebEngine
