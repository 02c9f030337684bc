#pragma once

#include "Kiln/base/Log.h"
#include "Kiln/objects/SceneObject.h"

#include <string_view>

namespace Quorvel {

// An error window for developers that is switched off: it destroys its object as soon as it is created.
class NewDebugExceptionVisualizer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override { Object().Destroy(); }

    // Shows the window's content.
    void Show() { _content->SetActive(true); }

    // Whether a log entry is about an error that nobody caught.
    static bool IsFatalException(std::string_view condition, std::string_view stackTrace,
                                 Kiln::LogLevel type);

private:
    Kiln::Ref<Kiln::SceneObject> _content;
};

} // namespace Quorvel
