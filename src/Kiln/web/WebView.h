#pragma once

#include "Kiln/canvas/Graphic.h"
#include "Kiln/input/Input.h"
#include "Kiln/web/PageProgram.h"

#include <chrono>
#include <fmt/format.h>
#include <map>

namespace Kiln {

// Callbacks for the messages and events of a page. They run in a frame, never inside another call to the
// view.
struct WebViewCallbacks {
    std::function<void(const std::string& text)> OnMessage;    // a page has called Kiln.call(text)
    std::function<void(const std::string& text)> OnError;      // a page couldn't be loaded
    std::function<void(const std::string& text)> OnHttpError;  // never called: no page comes from a server
    std::function<void(const std::string& address)> OnStarted; // a page begins, before its scripts do
    std::function<void(const std::string& address)> OnLoaded;  // the page is complete
    std::function<void(const std::string& address)> OnHooked; // an address that matches the hook isn't loaded
    // No page will come any more: the program that shows them is missing, has died or hangs, or the page that
    // the game asked for isn't there. The view is hidden.
    std::function<void(const std::string& reason)> OnFailed;
};

// Shows a web page in the canvas. It fills the view's rectangle below the top margin, and gets touches where
// it is drawn. Pages are files of the game and have no access to the web; a tapped link to it opens in the
// system's browser.
//
// Every page has an object Kiln with the function call(text). A pixel of a page is three units of the design,
// so that a phone held upright has at least 360 x 640 of them.
class WebView : public Graphic,
                public IPointerDown,
                public IPointerUp,
                public IPointerClick,
                public IPointerDrag,
                public ITextTarget {
public:
    static void Describe(ClassInfo& info);

    // For tests and the driver, which play faster than real time: a frame waits until the page has done what
    // it was asked.
    static inline bool WaitsForPages = false;
    // A page that gives no sign of life for this many seconds has failed.
    static inline double LongestSilence = 8.5;

    // The hook is a regular expression: matching addresses are reported, not loaded. The program that shows
    // pages starts with the first page.
    void Open(WebViewCallbacks callbacks, const std::string& hookedAddresses);
    // Shows another page and forgets the previous one: nothing leads back to it.
    void LoadURL(const std::string& address);
    void EvaluateScript(const std::string& script);
    // Runs the body of an async function in the page. Passes its result to the callback as JSON, or an empty
    // text if the page was left or an error was thrown. LoadURL and Close drop waiting callbacks.
    using Answer = std::function<void(const std::string& json)>;
    void Ask(const std::string& body, Answer onAnswer);

    // Hiding the view closes its page, and ends the program that shows it.
    void SetVisible(bool visible);
    bool IsVisible() const { return _isVisible; }
    // In pixels of the screen. Moves the finished picture, without a new layout of the page.
    void SetTopMargin(double pixels);
    double TopMargin() const { return _topMargin; }
    // Sets the top margin for which the page's height is calculated. To be called when a slide to that margin
    // begins. A page that gets taller changes at once, one that gets shorter only after the slide: no gap
    // appears below it.
    void FitBelow(double topMargin);
    void SetTextZoom(int percent);

    bool CanGoBack() const { return _canGoBack; }
    void GoBack();
    void Reload();
    // Does nothing: pages are always read from their files.
    void ClearCache() {}
    void Close();

    void Draw(Painter& painter) const override;
    // Where the page is; empty while there is nothing to see.
    Rect Bounds() const override;
    void OnFrame() override;
    void OnDestroyed() override { Close(); }
    void OnPointerDown(const PointerEvent& event) override { Touch('d', event); }
    void OnPointerUp(const PointerEvent& event) override { Touch('u', event); }
    void OnPointerClick(const PointerEvent&) override { Input::Current().SetFocus(this); }
    void OnDrag(const PointerEvent& event) override { Touch('m', event); }
    void OnText(const std::string& text) override { Tell("type " + text); }
    void OnEraseBack() override { Tell("type \b"); }
    void OnSubmit() override { Tell("type \r"); }
    void OnFocusLost() override {}

private:
    void Tell(const std::string& command);
    void TellSize();
    void Touch(char what, const PointerEvent& event);
    void Listen();
    void Hear(std::string text);
    void Show(const std::string& size);
    // Finds out when the page has done all that it was asked.
    void Settle();
    void Watch();
    void Fail(const std::string& reason);
    void End();
    std::string PictureName() const { return fmt::format("page {}", static_cast<const void*>(this)); }
    float ScreenPixelsPerUnit() const;
    // In pixels of the page's picture.
    float PixelsPerUnit() const;

    WebViewCallbacks _callbacks;
    std::string _hook;
    std::unique_ptr<PageProgram> _program; // null while there is no page
    std::map<int, Answer> _questions;      // by number, until they are answered
    int _lastQuestion = 0;
    double _silence = 0; // seconds since the page gave a sign of life
    std::chrono::steady_clock::time_point _lastWatched;

    bool _isLoading = false;
    bool _canGoBack = false;
    int _questionsToSettle = 0; // questions left until the page has surely done what it was asked

    bool _isVisible = false;
    double _topMargin = 0;
    double _fitted = 0; // the margin for which the page is laid out
    double _wantedFit = 0;
    int _textZoom = 100;
    std::string _size;    // as last sent to the program
    Vector2 _pictureSize; // in pixels; 0 while there is no picture
};

} // namespace Kiln
