#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class Bird;
class BirdAdManager;
class GameService;
class ILocalizationService;

// Shows the bird's rewards when the player collects them: they fly off from the bird, and a banner names the
// crop whose card has new pieces.
class BirdPresents : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    void ShowPresents();
    void AnnounceCardPieces() const;

    Kiln::Need<const Bird> _bird{*this};
    Kiln::Need<const BirdAdManager> _manager{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::SceneObject> _button;
};

} // namespace Quorvel::Tillwick
