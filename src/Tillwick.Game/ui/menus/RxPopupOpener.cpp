/*
 * Turns the active state of the opener's menus into a popup that is made late and then kept. An
 * opening calls OnOpened, makes the popup if there is none and activates the opener's own object;
 * a closing deactivates that object and then calls OnClosed. m_isOpen keeps the two calls
 * alternating, even if the same state is sent twice.
 */
#include "Tillwick.Game/ui/menus/RxPopupOpener.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/scene/SceneBinding.h"

#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<RxResourcePopupOpener> listed;

void RxPopupOpener::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RxPopupOpener>(info).Base<MenuIdObservable>().Field("PreloadDelaySeconds",
                                                                    &RxPopupOpener::PreloadDelaySeconds);
}

void RxPopupOpener::OnStart() {
    // A delay of 0 preloads too; only negative ones don't. If the timer ends after the first
    // opening, PreloadPopup finds the popup and leaves it.
    if (ShouldPreload() && PreloadDelaySeconds >= 0)
        Add(Kiln::Timer(PreloadDelaySeconds).Subscribe([this](std::int64_t) { PreloadPopup(); }));
    Add(MenuActiveObservable().Subscribe([this](bool active) { HandleMenuActive(active); }));
}

void RxPopupOpener::OnDestroyed() {
    // An opener that is destroyed while open still calls OnClosed; one that has closed already
    // doesn't call it twice.
    if (std::exchange(m_isOpen, false)) NotifyClosed();
}

void RxPopupOpener::HandleMenuActive(bool active) {
    if (!active) {
        Object().SetActive(false);
        if (std::exchange(m_isOpen, false)) NotifyClosed();
        return;
    }
    // The flag is set before OnOpened runs, so that a closing from inside it counts as one: it
    // calls OnClosed and leaves the flag false for the check below.
    if (!std::exchange(m_isOpen, true)) NotifyOpened();
    if (!m_isOpen) return; // OnOpened has closed it again
    PreloadPopup();
    Object().SetActive(true);
}

void RxPopupOpener::PreloadPopup() {
    if (!m_popup) InstantiatePopup();
}

void RxPopupOpener::InstantiatePopup() {
    RXExt::DestroyAndNotifyChildren(Object()); // placeholders, and an earlier popup
    m_popup = instantiate();
    if (m_popup)
        m_popup->SetParent(&Object(), false);
    else
        Debug::LogWarning(Signature() + " built no popup for " + MenusText());
}

void RxPopupOpener::InvalidatePopup() {
    // OnOpened runs before PreloadPopup, so a popup destroyed there is replaced within the same
    // opening. Later on, the open menu would be left without one.
    if (m_isOpen && !m_inOnOpened)
        return Debug::LogWarning(Signature() + " ignored InvalidatePopup while " + MenusText() + " is open");
    if (!m_popup) return;
    m_popup->SetActive(false); // it exists until the end of the frame, and would open and close once more
    m_popup->Destroy();
    m_popup = {};
}

void RxPopupOpener::NotifyOpened() {
    m_inOnOpened = true;
    Notify("OnOpened", [this] { OnOpened(); });
    // Reached even if OnOpened throws a std::exception, since Notify catches it.
    m_inOnOpened = false;
}

void RxPopupOpener::NotifyClosed() {
    Notify("OnClosed", [this] { OnClosed(); });
}

void RxPopupOpener::Notify(const char* name, const std::function<void()>& function) const {
    try {
        function();
    } catch (const std::exception& error) {
        Debug::LogWarningFormat("{0} {1} threw for {2}: {3}", Signature(), name, MenusText(), error.what());
    }
}

std::string RxPopupOpener::Signature() const { return "[UI] " + Info().name + " on " + Object().Name(); }

std::string RxPopupOpener::MenusText() const {
    std::string text;
    for (const MenuId menu : Menus)
        text += (text.empty() ? "" : ",") + Kiln::EnumText(menu);
    return text;
}

void RxResourcePopupOpener::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RxResourcePopupOpener>(info).Base<RxPopupOpener>().Field("path",
                                                                         &RxResourcePopupOpener::path);
}

Kiln::SceneObject* RxResourcePopupOpener::instantiate() {
    return &GameInstantiator::Of(Object()).Instantiate(path, Object());
}

} // namespace Quorvel::Tillwick
