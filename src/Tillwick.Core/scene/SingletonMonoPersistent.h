#pragma once

#include "Kiln/engine/Engine.h"

namespace Quorvel {

// Base of a component T that exists once and stays when scenes change. A second one destroys its own object.
template <class T> class SingletonMonoPersistent : public Kiln::Component {
public:
    // The one component, or null.
    static T* Instance() {
        if (!m_instance) m_instance = Kiln::Engine::Current().world.FindComponent<T>();
        return m_instance.Get();
    }
    static bool Created() { return bool(m_instance); }

    void OnCreated() override {
        T* self = static_cast<T*>(this);
        if (m_instance && m_instance.Get() != self) return Object().DestroyNow();
        m_instance = self;
        Object().KeepAcrossScenes();
    }

private:
    inline static Kiln::Ref<T> m_instance;
};

} // namespace Quorvel
