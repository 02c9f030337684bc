#include "Kiln/web/WebView.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Log.h"
#include "Kiln/canvas/Screen.h"
#include "Kiln/input/ScreenPoint.h"
#include "Kiln/objects/Class.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <thread>
#include <utility>

namespace Kiln {

static const Listed<WebView> listed;

namespace {

constexpr float unitsPerPagePixel = 3;
// The processor draws the pages, which would be slow on large screens: there the pictures are stretched.
constexpr float mostPixelsPerPagePixel = 4;

// A page is asked for a sign of life this often.
constexpr double secondsBetweenSigns = 1;

// The number of questions that a page must answer before it has surely done what it was asked, such as
// opening the page behind a tapped link.
constexpr int questionsToSettle = 8;
// A script that returns once all finite animations and all scrolling have ended, and the result is drawn.
constexpr const char* waitUntilSettled = R"(
    const moving = document.getAnimations().filter(each => isFinite(each.effect.getComputedTiming().endTime));
    await Promise.allSettled(moving.map(each => each.finished));
    let scrolls = true;
    const note = () => scrolls = true;
    addEventListener('scroll', note, true);
    while (scrolls || document.fonts.status == 'loading') {
        scrolls = false;
        for (let i = 0; i < 3; ++i) await new Promise(requestAnimationFrame);
    }
    removeEventListener('scroll', note, true);
    return true;)";

// Removes the first word from the text and returns it.
std::string TakeWord(std::string& text) {
    const auto end = std::min(text.find(' '), text.size());
    const auto word = text.substr(0, end);
    text.erase(0, end + 1);
    return word;
}

// Takes a copy of the callback, because calling it may reopen the view, which replaces the original.
template <class Callback> void TellGame(Callback callback, const std::string& text) {
    if (callback) RunSafely("a callback of a web page", [&] { callback(text); });
}

} // namespace

void WebView::Describe(ClassInfo& info) { Class<WebView>(info).Base<Graphic>(); }

void WebView::Open(WebViewCallbacks callbacks, const std::string& hookedAddresses) {
    Close();
    _callbacks = std::move(callbacks);
    _hook = hookedAddresses;
}

void WebView::Close() {
    End();
    _isVisible = false;
}

void WebView::End() {
    _program.reset();
    _questions.clear();
    _pictureSize = {};
    _isLoading = _canGoBack = false;
    _questionsToSettle = 0;
    Screen::Free(PictureName());
    Changed();
}

void WebView::LoadURL(const std::string& address) {
    // The last picture stays until there is a new one.
    _program = std::make_unique<PageProgram>();
    _questions.clear();
    _isLoading = true;
    _canGoBack = false;
    _silence = 0;
    _size.clear();
    TellSize();
    Tell("hook " + _hook);
    Tell("zoom " + std::to_string(_textZoom));
    Tell("load " + address);
}

void WebView::EvaluateScript(const std::string& script) { Tell("script " + script); }

void WebView::Ask(const std::string& body, Answer onAnswer) {
    if (!_program) return;
    if (_questions.empty()) _silence = 0;
    _questions[++_lastQuestion] = std::move(onAnswer);
    _program->Channel().Send("ask " + std::to_string(_lastQuestion) + " " + body);
}

void WebView::SetVisible(bool visible) {
    if (std::exchange(_isVisible, visible) == visible) return;
    if (!visible) End();
    Changed();
}

void WebView::SetTopMargin(double pixels) {
    if (std::exchange(_topMargin, pixels) == pixels) return;
    if (_topMargin >= _wantedFit) _fitted = _wantedFit;
    Changed();
}

void WebView::FitBelow(double topMargin) {
    _wantedFit = topMargin;
    if (_topMargin >= _wantedFit) _fitted = _wantedFit;
}

void WebView::SetTextZoom(int percent) {
    _textZoom = percent;
    Tell("zoom " + std::to_string(percent));
}

void WebView::GoBack() {
    if (_canGoBack) Tell("back");
}

void WebView::Reload() { Tell("reload"); }

void WebView::Tell(const std::string& command) {
    if (!_program) return;
    _program->Channel().Send(command);
    _questionsToSettle = questionsToSettle;
}

float WebView::ScreenPixelsPerUnit() const { return Stage::ViewOf(Object()).value_or(View()).scale; }

float WebView::PixelsPerUnit() const {
    return std::min(ScreenPixelsPerUnit(), mostPixelsPerPagePixel / unitsPerPagePixel);
}

void WebView::TellSize() {
    const Vector2 room =
        Graphic::Bounds().size - Vector2{0, static_cast<float>(_fitted) / ScreenPixelsPerUnit()};
    const auto pixels = [](float units) {
        return std::max(1, static_cast<int>(std::ceil(units / unitsPerPagePixel)));
    };
    const auto size =
        fmt::format("size {} {} {}", pixels(room.x), pixels(room.y), PixelsPerUnit() * unitsPerPagePixel);
    if (std::exchange(_size, size) != size) Tell(size);
}

void WebView::Touch(char what, const PointerEvent& event) {
    if (!_program) return;
    const Rect place = Bounds();
    const Vector2 point = ScreenToLocal(Object(), event.position) - place.min;
    const float scale = PixelsPerUnit();
    _program->Channel().Send(fmt::format("touch {} {} {}", what, std::lround(point.x * scale),
                                         std::lround((place.size.y - point.y) * scale)));
    if (what != 'd')
        _questionsToSettle = questionsToSettle; // a finger has no effect before it moves or is lifted
}

Rect WebView::Bounds() const {
    if (!_isVisible) return {};
    const Rect whole = Graphic::Bounds();
    const float top = whole.Max().y - static_cast<float>(_topMargin) / ScreenPixelsPerUnit();
    // Pixel for pixel, so that letters stay sharp.
    const Vector2 size = _pictureSize * (1 / PixelsPerUnit());
    return {{whole.min.x, top - size.y}, size};
}

void WebView::Draw(Painter& painter) const {
    if (_pictureSize.x > 0) painter.DrawPicture({PictureName()}, Bounds(), GetColour());
}

void WebView::OnFrame() {
    Listen();
    if (_program) TellSize();
    Watch();
    while (WaitsForPages && (_isLoading || _questionsToSettle > 0 || !_questions.empty())) {
        if (!_isLoading && _questions.empty()) Settle();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Listen();
        Watch();
    }
}

void WebView::Settle() {
    if (--_questionsToSettle > 0) return Ask("return true;", nullptr);
    Ask(waitUntilSettled, [this](const std::string& json) {
        if (json.empty()) _questionsToSettle = questionsToSettle; // another page is coming
    });
}

void WebView::Listen() {
    // Limited, so that a page that never stops sending doesn't hold up the game.
    for (int i = 0; _program && i < 100; ++i) {
        _program->Channel().Flush();
        const auto text = _program->Channel().Receive();
        if (text)
            Hear(*text);
        else if (!_program->Channel().IsOpen())
            return Fail("The program that shows pages has ended.");
        else
            return;
    }
}

void WebView::Hear(std::string text) {
    const auto what = TakeWord(text);
    if (what == "picture") {
        Show(text);
    } else if (what == "answer") {
        _silence = 0;
        const auto question = _questions.extract(std::atoi(TakeWord(text).c_str()));
        if (question) TellGame(question.mapped(), text);
    } else if (what == "message") {
        TellGame(_callbacks.OnMessage, text);
    } else if (what == "loading") {
        _isLoading = true;
    } else if (what == "history") {
        _canGoBack = text == "yes";
    } else if (what == "started") {
        // The previous page won't answer any more.
        for (const auto& [number, question] : std::exchange(_questions, {}))
            TellGame(question, "");
        TellGame(_callbacks.OnStarted, text);
    } else if (what == "loaded") {
        _isLoading = false;
        _questionsToSettle = questionsToSettle;
        TellGame(_callbacks.OnLoaded, text);
    } else if (what == "error") {
        _isLoading = false;
        WriteLog(LogLevel::Warning, "A web page can't be loaded: " + text);
        TellGame(_callbacks.OnError, text);
    } else if (what == "fault") {
        WriteLog(LogLevel::Error, "Error in a web page: " + text);
    } else if (what == "hooked") {
        TellGame(_callbacks.OnHooked, text);
    } else if (what == "link") {
        ApplicationFacts::Current().openLink(text);
    } else if (what == "failed") {
        Fail(text);
    }
}

void WebView::Show(const std::string& size) {
    int width = 0, height = 0;
    std::sscanf(size.c_str(), "%d %d", &width, &height);
    const Bitmap picture = _program->ReadPicture(width, height);
    _program->Channel().Send("taken"); // the page draws the next one only after this
    if (picture.pixels.empty()) return;
    Screen::Current().Keep(PictureName(), picture);
    _pictureSize = {static_cast<float>(width), static_cast<float>(height)};
    Changed();
}

void WebView::Watch() {
    if (!_program) return;
    // Each frame adds at most a quarter of a second, because the page may not have run during a long gap
    // either.
    const auto now = std::chrono::steady_clock::now();
    _silence += std::min(std::chrono::duration<double>(now - std::exchange(_lastWatched, now)).count(), 0.25);
    if (_silence > LongestSilence) return Fail("The page doesn't respond.");
    if (!_isLoading && _questions.empty() && _silence > secondsBetweenSigns) Ask("", nullptr);
}

void WebView::Fail(const std::string& reason) {
    WriteLog(LogLevel::Warning, "A web page can't be shown: " + reason);
    Close();
    TellGame(_callbacks.OnFailed, reason);
}

} // namespace Kiln
