#pragma once

#include "Kiln/web/PageChannel.h"

#include <wpe/fdo.h>
#include <wpe/unstable/fdo-shm.h>
#include <wpe/webkit.h>

#include <cstdint>
#include <string>

namespace WebEngine {

// The page that the game shows. It does what the game's texts say, tells the game what happens, and puts each
// picture of the page into the shared memory. It lives as long as the program.
class Page {
public:
    Page(Kiln::PageChannel& game, std::uint32_t* pixels);
    Page(const Page&) = delete;
    Page& operator=(const Page&) = delete;

    // Does what the game has said since the last time.
    void Obey();

private:
    void MakeView();
    // A page can't reach the web: everything goes through a proxy that leads nowhere.
    static void CutOff(WebKitWebContext* context);
    WebKitUserContentManager* MakeContent();

    // The first word says what to do, and the rest with what.
    void Do(const std::string& command);
    void Resize(const std::string& size);
    void ZoomText(const std::string& percent);
    void Scale();
    void Ask(const std::string& question);
    void Touch(const std::string& touch);
    void Type(const std::string& text);
    void PressKey(std::uint32_t key);
    void Tell(const std::string& what, const char* text) { _game.Send(what + " " + (text ? text : "")); }

    // Hands on what a script says.
    void Pass(const std::string& what, WebKitJavascriptResult* text);

    void Show(wpe_fdo_shm_exported_buffer* buffer);
    bool MayLoad(WebKitNavigationAction* action);

    static void OnLoadChanged(WebKitWebView* view, WebKitLoadEvent event, Page* page);
    static gboolean OnLoadFailed(WebKitWebView*, WebKitLoadEvent, const char* address, GError* error,
                                 Page* page);
    static gboolean OnDecidePolicy(WebKitWebView*, WebKitPolicyDecision* decision,
                                   WebKitPolicyDecisionType type, Page* page);
    // The engine runs pages in a process of its own. Without it the last picture would stay, and hear
    // nothing.
    static void OnProcessEnded(WebKitWebView*, WebKitWebProcessTerminationReason, Page* page);
    static void OnMessage(WebKitUserContentManager*, WebKitJavascriptResult* text, Page* page);
    static void OnFault(WebKitUserContentManager*, WebKitJavascriptResult* text, Page* page);

    Kiln::PageChannel& _game;
    std::uint32_t* _pixels;
    wpe_view_backend_exportable_fdo* _pictures = nullptr;
    wpe_view_backend* _backend = nullptr;
    WebKitWebView* _view = nullptr;
    float _width = 0; // in pixels of the page
    float _height = 0;
    float _scale = 1; // pixels of the picture for each of them
    float _textZoom = 1;
    std::string _hooked; // a pattern of addresses
    bool _hasPage = false;
    bool _hasFailed = false; // to load the next one
};

} // namespace WebEngine
