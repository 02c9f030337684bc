#pragma once

#include "Tillwick.Core/touch/AndroidBackButtonBehaviour.h"

namespace Quorvel::Tillwick {

class GameService;

// On the bare farm the back key asks whether to quit.
class AndroidQuitButton : public AndroidBackButtonBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

protected:
    std::function<void()> createAction() override;

private:
    Kiln::Need<GameService> _game{*this};
};

// While the player plants, the back key ends it.
class AndroidBackButton_Plant : public AndroidBackButtonBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

protected:
    std::function<void()> createAction() override;
};

} // namespace Quorvel::Tillwick
