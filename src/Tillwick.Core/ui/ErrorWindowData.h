#pragma once

#include "Kiln/base/Format.h"
#include "Kiln/objects/Event.h"

#include <string>
#include <utility>
#include <vector>

namespace Quorvel {

// The content of an error window: the keys of its texts, and the values for "{0}" and so on.
class ErrorWindowData {
public:
    using Args = std::vector<Kiln::FormatValue>;

    ErrorWindowData(std::string titleKey, std::string descriptionKey, Args titleArgs = {},
                    Args descriptionArgs = {})
        : TitleKey(std::move(titleKey)), DescriptionKey(std::move(descriptionKey)),
          TitleArgs(std::move(titleArgs)), DescriptionArgs(std::move(descriptionArgs)) {}

    // Called when the player has confirmed.
    void FireOnClosed() { OnClosed.Raise(); }

    std::string TitleKey;
    std::string DescriptionKey;
    Args TitleArgs;
    Args DescriptionArgs;
    Kiln::Event<> OnClosed;
};

} // namespace Quorvel
