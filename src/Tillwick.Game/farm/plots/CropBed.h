#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class PlotManager;

// What grows on a plot: animals on a pasture, or plants on soil that get bigger with the round. One template
// serves all crops; this picks the part of it that fits.
class CropBed : public Kiln::Component {
public:
    // One way in which crops stand on a bed.
    struct Kind {
        static void Describe(Kiln::ClassInfo& info);
        Kiln::Ref<Kiln::SceneObject> Ground;
        Kiln::Ref<Kiln::SceneObject> Plants; // what is named "crop" among them shows the crop
        std::vector<std::string> Crops;      // none is all others
    };

    // How a crop's picture is turned to stand on a bed.
    struct Turn {
        static void Describe(Kiln::ClassInfo& info);
        std::string Crop;
        float Degrees = 0;
    };

    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnStart() override;

private:
    void ShowCrop(const std::string& crop);
    void Grow(float share);
    void ShowRipe(bool ripe);

    std::vector<Kind> _kinds;
    std::vector<Turn> _turns;
    float _smallest = 0.35F;    // of a plant that was just planted
    float _flickerBelow = 0.5F; // seconds of a round in which nothing could be seen growing
    Kiln::Ref<Kiln::SceneObject> _plants;
    float _shown = -1;
    bool _isRipe = false;
};

} // namespace Quorvel::Tillwick
