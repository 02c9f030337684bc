#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"
#include "Tillwick.Game/ui/menus/MenuObservables.h"

#include <functional>
#include <string>

namespace Quorvel::Tillwick {

// Stands in the scene in place of a popup. It makes the popup when one of its menus opens for the first time,
// and shows and hides it from then on by its own object.
class RxPopupOpener : public MenuIdObservable {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;
    void OnDestroyed() override;

    // Drops the popup; the next opening makes a new one. Not while it is open, unless OnOpened asks for it.
    void InvalidatePopup();

    float PreloadDelaySeconds = -1; // after which the popup is made ahead of its first opening

protected:
    virtual bool ShouldPreload() const { return true; }
    // The popup, below this object; null when there can't be one.
    virtual Kiln::SceneObject* instantiate() = 0;
    virtual void OnOpened() {} // before the popup is made and shown
    virtual void OnClosed() {}

    void HandleMenuActive(bool active);

private:
    void PreloadPopup();
    void InstantiatePopup();
    void NotifyOpened();
    void NotifyClosed();
    // Runs one of the functions above; an error is a warning and stops nothing.
    void Notify(const char* name, const std::function<void()>& function) const;
    // Who speaks, for warnings.
    std::string Signature() const;
    std::string MenusText() const;

    Kiln::Ref<Kiln::SceneObject> m_popup;
    bool m_isOpen = false;
    bool m_inOnOpened = false;
};

// The popup is a copy of the template at a path.
class RxResourcePopupOpener : public RxPopupOpener {
public:
    static void Describe(Kiln::ClassInfo& info);

    std::string path;

protected:
    Kiln::SceneObject* instantiate() override;
};

} // namespace Quorvel::Tillwick
