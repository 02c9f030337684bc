#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// A card that stands in for an ad: a countdown, then a cross to close it.
class TestAd : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    bool MayCloseAtOnce = false;
    Kiln::Property<bool> Pays{true}; // whether there is a reward; only changes the card's text
    Kiln::Property<int> SecondsLeft{5};
    Kiln::Property<bool> CanClose{false};
    const Kiln::Subject<bool> Watched; // sent at the end of the countdown
    const Kiln::Subject<bool> Closed;  // sends whether it was watched to the end

    void Close();
};

} // namespace Quorvel::Tillwick
