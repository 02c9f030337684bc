#pragma once

#include "Kiln/web/PageChannel.h"
#include "web-engine/WebKit.h"

#include <wpe/fdo.h>
#include <wpe/unstable/fdo-shm.h>

#include <cstdint>
#include <string>

namespace WebEngine {

// The page that the game shows. It runs the game's commands, reports what happens, and copies each picture of
// the page to the shared memory. It lives as long as the program.
class Page {
public:
    Page(Kiln::PageChannel& game, std::uint32_t* pixels);
    Page(const Page&) = delete;
    Page& operator=(const Page&) = delete;

    // Runs the commands that have arrived from the game.
    void RunCommands();

private:
    void MakeView();
    // Blocks access to the web: everything goes through a proxy that leads nowhere.
    static void CutOff(WebKitNetworkSession* network);
    WebKitUserContentManager* MakeContent();

    // Runs a command, which consists of a word and its argument.
    void Do(const std::string& command);
    void Resize(const std::string& size);
    void ZoomText(const std::string& percent);
    void Scale();
    void Ask(const std::string& question);
    void Touch(const std::string& touch);
    void Type(const std::string& text);
    void PressKey(std::uint32_t key);
    void Tell(const std::string& what, const char* text) { _game.Send(what + " " + (text ? text : "")); }

    // Sends a message or an error from a script to the game.
    void SendScriptText(const std::string& what, ScriptMessage* message);

    void Show(wpe_fdo_shm_exported_buffer* buffer);
    bool MayLoad(WebKitNavigationAction* action);

    static void OnLoadChanged(WebKitWebView* view, WebKitLoadEvent event, Page* page);
    static gboolean OnLoadFailed(WebKitWebView*, WebKitLoadEvent, const char* address, GError* error,
                                 Page* page);
    static gboolean OnDecidePolicy(WebKitWebView*, WebKitPolicyDecision* decision,
                                   WebKitPolicyDecisionType type, Page* page);
    // Reports that the page's own process has ended. Otherwise its last picture would stay, and ignore the
    // player.
    static void OnProcessEnded(WebKitWebView*, WebKitWebProcessTerminationReason, Page* page);
    static void OnMessage(WebKitUserContentManager*, ScriptMessage* message, Page* page);
    static void OnFault(WebKitUserContentManager*, ScriptMessage* message, Page* page);

    Kiln::PageChannel& _game;
    std::uint32_t* _pixels;
    wpe_view_backend_exportable_fdo* _pictures = nullptr;
    wpe_view_backend* _backend = nullptr;
    WebKitWebView* _view = nullptr;
    float _width = 0; // in CSS pixels
    float _height = 0;
    float _scale = 1; // pixels of the picture for each CSS pixel
    float _textZoom = 1;
    std::string _hookedPattern; // for addresses to report instead of loading
    bool _hasPage = false;
    bool _hasFailed = false; // whether the load has failed
};

} // namespace WebEngine
