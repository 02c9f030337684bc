#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"

#include <functional>
#include <string>
#include <type_traits>

namespace Quorvel::Tillwick {

// A page's buttons, each with something that it does.
class CommandGrid : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // The command may answer in a sentence why it can't be done, and nothing when it is done.
    template <class Command> void AddButton(const std::string& label, Command command) {
        if constexpr (std::is_void_v<std::invoke_result_t<Command>>)
            Add(label, [command] { return command(), std::string(); });
        else
            Add(label, command);
    }
    // Shows the buttons whose labels hold the text, in any letter case.
    void FilterButtons(const std::string& query);

private:
    void Add(const std::string& label, std::function<std::string()> command);

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _button;
};

} // namespace Quorvel::Tillwick
