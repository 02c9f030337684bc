#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// Lets a button take the player to another farm, once for each time that it is shown.
class ChangeLocationButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(GameService& game) { _game = &game; }
    static constexpr auto Injection = &ChangeLocationButton::Init;
    void OnEnabled() override;

    void SetCurrentEvent(const std::string& location);

private:
    GameService* _game = nullptr;
};

} // namespace Quorvel::Tillwick
