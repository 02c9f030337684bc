#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"

#include <functional>
#include <string>
#include <type_traits>

namespace Quorvel::Tillwick {

// The buttons of a page, each with its command.
class CommandGrid : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // The command may return a sentence that says why it can't be done, or an empty text if it is done.
    template <class Command> void AddButton(const std::string& label, Command command) {
        if constexpr (std::is_void_v<std::invoke_result_t<Command>>)
            Add(label, [command] { return command(), std::string(); });
        else
            Add(label, command);
    }
    // Shows only the buttons whose labels contain the text, in any letter case.
    void FilterButtons(const std::string& query);

private:
    void Add(const std::string& label, std::function<std::string()> command);

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _button;
};

} // namespace Quorvel::Tillwick
