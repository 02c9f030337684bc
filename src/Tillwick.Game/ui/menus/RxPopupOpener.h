#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"
#include "Tillwick.Game/ui/menus/MenuObservables.h"

#include <functional>
#include <string>

namespace Quorvel::Tillwick {

// Takes the place of a popup in the scene. Makes the popup when one of its menus first opens, and shows or
// hides it by activating its own object.
class RxPopupOpener : public MenuIdObservable {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;
    void OnDestroyed() override;

    // Destroys the popup, so that the next opening makes a new one. While it is open, only OnOpened may call
    // this.
    void InvalidatePopup();

    float PreloadDelaySeconds = -1; // time until the popup is made even if nobody opens it; -1 for never

protected:
    virtual bool ShouldPreload() const { return true; }
    // Makes the popup below this object. Returns null if there can't be one.
    virtual Kiln::SceneObject* instantiate() = 0;
    virtual void OnOpened() {} // before the popup is made and shown
    virtual void OnClosed() {}

    void HandleMenuActive(bool active);

private:
    void PreloadPopup();
    void InstantiatePopup();
    void NotifyOpened();
    void NotifyClosed();
    // Calls one of the functions above. Errors are logged as warnings and stop nothing.
    void Notify(const char* name, const std::function<void()>& function) const;
    // Names this opener in warnings.
    std::string Signature() const;
    std::string MenusText() const;

    Kiln::Ref<Kiln::SceneObject> m_popup;
    bool m_isOpen = false;
    bool m_inOnOpened = false;
};

// Copies the popup from the template at a path.
class RxResourcePopupOpener : public RxPopupOpener {
public:
    static void Describe(Kiln::ClassInfo& info);

    std::string path;

protected:
    Kiln::SceneObject* instantiate() override;
};

} // namespace Quorvel::Tillwick
