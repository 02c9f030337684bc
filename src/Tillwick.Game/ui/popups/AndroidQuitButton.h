#pragma once

#include "Tillwick.Core/touch/AndroidBackButtonBehaviour.h"

namespace Quorvel::Tillwick {

class GameService;

// Makes the back key ask whether to quit, if no menu is open.
class AndroidQuitButton : public AndroidBackButtonBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

protected:
    std::function<void()> createAction() override;

private:
    Kiln::Need<GameService> _game{*this};
};

// Makes the back key end planting.
class AndroidBackButton_Plant : public AndroidBackButtonBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

protected:
    std::function<void()> createAction() override;
};

} // namespace Quorvel::Tillwick
