/*
 * Builds each dialog from the same window, fills its texts by the names of the children and lets
 * the button close it.
 */
#include "Tillwick.Game/boot/SystemDialog.h"

#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"

namespace Quorvel::Tillwick {

void SystemDialog::Show(Content content) {
    auto& window = _instantiator.Instantiate("Windows/SystemDialog");
    const auto write = [&window](const char* name, const std::string& text) {
        window.FindDescendant(name)->Get<Kiln::Text>()->SetText(text);
    };
    write("title", content.title);
    write("message", content.message);
    write("label", content.button);
    const auto& button = *window.FindDescendant("button")->Get<Kiln::Button>();
    // The subscription is kept by the window. It copies close because content is gone by the time
    // of the click, and First keeps a second click from calling it again.
    window.Add(button.OnClick.Raised().First().Subscribe([&window, close = content.close](auto) {
        window.Destroy();
        if (close) close();
    }));
}

} // namespace Quorvel::Tillwick
