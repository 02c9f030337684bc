/*
 * Moves a web view over the game by changing its top margin, where the screen's height means out
 * of sight and 0 means full screen. Load keeps the page below the screen until SlideIn gives it a
 * place. Both slides only set a target, which OnFrame approaches; after SlideOut it also fades the
 * shade and destroys the window.
 */
#include "Quorvel.OT/ConsentWindow.h"

#include "Kiln/canvas/Stage.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Quorvel.OT/ConsentPageFiles.h"

#include <algorithm>

namespace Quorvel {

static const Kiln::Listed<ConsentWindow> listed;

static constexpr double SlideSeconds = 2;

void ConsentWindow::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ConsentWindow>(info)
        .Field("View", &ConsentWindow::_view)
        .Field("Shade", &ConsentWindow::_shade)
        .Field("TapSound", &ConsentWindow::_tapSound)
        .Operation("PressBack", &ConsentWindow::PressBack);
}

void ConsentWindow::Load(const std::string& page, const Tillwick::IOneTrustSdk& platform,
                         Kiln::WebViewCallbacks callbacks) {
    ConsentPageFiles(*_texts).Write(platform);
    _view->Open(std::move(callbacks), "^otsdk://*");
    _view->SetTopMargin(ScreenHeight());
    // Without this, the target would still be 0 and the page would rise before SlideIn.
    SlideTo(ScreenHeight());
    _view->SetVisible(true);
    _view->LoadURL(ConsentPageFiles::AddressOf(page));
}

void ConsentWindow::SlideIn(const std::string& height) {
    const double screen = ScreenHeight();
    // On a screen of 1200 pixels, "two_third" leaves a margin of 400 and "one_third" one of 800.
    // Unknown words give the full screen.
    const double margin = height == "two_third"   ? screen / 3
                          : height == "one_half"  ? screen / 2
                          : height == "one_third" ? screen * 2 / 3
                                                  : 0;
    _view->FitBelow(margin);
    SlideTo(margin);
}

void ConsentWindow::SlideOut() {
    _isLeaving = true;
    // OnFrame overwrites the shade's alpha, so the fade needs the value from before.
    _darkness = _shade->GetColour().a;
    _view->IsTouchable = _shade->IsTouchable = false;
    // If the page never slid in, the target is the same already, and the next frame destroys the
    // window.
    SlideTo(ScreenHeight());
}

double ConsentWindow::ScreenHeight() const { return Kiln::Stage::ViewOf(Object())->screen.y; }

void ConsentWindow::SlideTo(double topMargin) {
    // Asking for the same place again must not restart the time.
    if (_target == topMargin) return;
    _target = topMargin;
    _elapsed = 0;
}

// The slide gets slower towards its end.
void ConsentWindow::OnFrame() {
    _elapsed += Kiln::Engine::Current().clock.FrameSeconds();
    const double rest = _target - _view->TopMargin();
    const bool isThere = _elapsed >= SlideSeconds || std::abs(rest) < 1;
    // After 1 second, a frame covers half of the remaining way: 50 of 100 pixels.
    _view->SetTopMargin(isThere ? _target : _view->TopMargin() + rest * _elapsed / SlideSeconds);

    if (!_isLeaving) return;
    auto shade = _shade->GetColour();
    shade.a = _darkness * static_cast<float>(1 - _view->TopMargin() / ScreenHeight());
    _shade->SetColour(shade);
    if (isThere) Object().Destroy();
}

} // namespace Quorvel
