#pragma once

#include "Kiln/base/Log.h"
#include "Kiln/objects/SceneObject.h"

#include <string_view>

namespace Quorvel {

// A window of developers that shows errors on the screen. It takes itself out of the scene, so players never
// see it, and whoever looks for it finds none.
class NewDebugExceptionVisualizer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override { Object().Destroy(); }

    // Shows the window's content.
    void Show() { _content->SetActive(true); }

    // Whether an entry of the log tells of an error that nobody caught.
    static bool IsFatalException(std::string_view condition, std::string_view stackTrace,
                                 Kiln::LogLevel type);

private:
    Kiln::Ref<Kiln::SceneObject> _content;
};

} // namespace Quorvel
