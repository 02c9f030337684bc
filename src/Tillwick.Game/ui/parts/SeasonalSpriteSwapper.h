#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class UnbiasedTimeService;

// Shows one of four pictures in its object's image, by the season of the year.
class SeasonalSpriteSwapper : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    const Kiln::Picture& SpriteFor(int month) const;

private:
    Kiln::Need<const UnbiasedTimeService> _timeService{*this};
    Kiln::Picture _spring;
    Kiln::Picture _summer;
    Kiln::Picture _autumn;
    Kiln::Picture _winter;
};

} // namespace Quorvel::Tillwick
