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
        Kiln::Ref<Kiln::SceneObject> Plants; // their children named "crop" show the crop
        std::vector<std::string> Crops;      // none is all others
    };

    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    void ShowCrop(const std::string& crop);
    void Grow(float share);

    std::vector<Kind> _kinds;
    float _smallest = 0.35F;    // of a plant that was just planted
    float _flickerBelow = 0.5F; // seconds of a round in which nothing could be seen growing
    Kiln::Ref<Kiln::SceneObject> _plants;
    float _shown = -1;
};

} // namespace Quorvel::Tillwick
