#include "Tillwick.Core/touch/AndroidBackButton.h"

#include "Kiln/controls/Button.h"

namespace Quorvel {

static const Kiln::Listed<AndroidBackButton> listed;

std::function<void()> AndroidBackButton::createAction() {
    return [button = Kiln::Ref<Kiln::Button>(Get<Kiln::Button>())] { button->Click(); };
}

} // namespace Quorvel
