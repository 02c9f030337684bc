#pragma once

#include "Tillwick.SafeArea/SafeAreaSpecificBehaviour.h"

namespace Quorvel {

// Gives its rectangle other anchors on screens with a notch or rounded corners.
class SafeAreaAnchors : public SafeAreaSpecificBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Vector2 MinInset; // the anchors on such screens
    Kiln::Vector2 MaxInset;

protected:
    void SetupOnce(bool enabled) override;
    void Setup(bool enabled) override;

private:
    Kiln::Vector2 _minInset; // the anchors on all other screens
    Kiln::Vector2 _maxInset;
};

} // namespace Quorvel
