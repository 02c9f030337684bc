#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/controls/Slider.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class PlotManager;

// The bar of a plot's round. Once a plot with a farmer has such short rounds that the bar would only flicker,
// it stays full and its stripes move.
class SliderUpdater : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    void ShowFast();

    Kiln::Ref<PlotManager> _manager;
    Kiln::Ref<Kiln::Slider> _slider;
    Kiln::Ref<Kiln::SceneObject> _slowFill;
    Kiln::Ref<Kiln::Image> _fastFill;
    Kiln::Ref<Kiln::SceneObject> _backGround;
    float _sliderSlideMinTime = 0.5F;
    float _offset = 0; // of the stripes, in widths of the picture
    Kiln::Subscription _progress;
};

} // namespace Quorvel::Tillwick
