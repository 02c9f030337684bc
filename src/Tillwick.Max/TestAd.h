#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// A card that stands in for an ad: some seconds to look at, then a cross.
class TestAd : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    bool MayCloseAtOnce = false;
    const Kiln::Property<bool> Pays{true}; // for the sentence on the card
    const Kiln::Property<int> SecondsLeft{5};
    const Kiln::Property<bool> CanClose{false};
    const Kiln::Subject<bool> Watched; // to the end
    const Kiln::Subject<bool> Closed;  // whether it was watched

    void Close();
};

} // namespace Quorvel::Tillwick
