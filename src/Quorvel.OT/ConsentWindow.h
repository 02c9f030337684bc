#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Kiln/web/WebView.h"
#include "Tillwick.Audio/DynamicClip.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {
class IOneTrustSdk;
}

namespace Quorvel {

// The window in which the privacy pages are shown, one after the other. It slides in from below, and out
// again.
class ConsentWindow : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnFrame() override;

    void Load(const std::string& page, const Tillwick::IOneTrustSdk& platform,
              Kiln::WebViewCallbacks callbacks);
    Kiln::WebView& View() const { return *_view; }
    void PlayTap() { _tapSound->Play(); }
    // The device's back key.
    const Kiln::Subject<bool> BackPressed;

    // height says how much of the screen the page takes: "full", "two_third", "one_half" or "one_third".
    void SlideIn(const std::string& height);
    // Slides the window out, then destroys it. Meanwhile, the game can already be touched.
    void SlideOut();

private:
    void PressBack() { BackPressed.Publish(true); }
    double ScreenHeight() const;
    void SlideTo(double topMargin);

    Kiln::Need<const Tillwick::ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::WebView> _view;
    Kiln::Ref<Kiln::Image> _shade; // darkens the game
    Kiln::Ref<DynamicClip> _tapSound;
    float _darkness = 0; // alpha of the shade when the window begins to leave
    double _target = 0;  // top margin to slide to, in pixels
    double _elapsed = 0; // seconds since the slide began
    bool _isLeaving = false;
};

} // namespace Quorvel
