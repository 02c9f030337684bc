/*
 * Makes a button for each command and reports how the command went. AddButton brings commands to
 * one form that returns a text, and Add creates the button from the template. A click hands label
 * and command to Run, which tells the outcome in the debug menu. FilterButtons later finds the
 * buttons by their object names.
 */
#include "Tillwick.DebugMenu/CommandGrid.h"

#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.DebugMenu/DebugMenuManager.h"

#include <algorithm>
#include <cctype>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CommandGrid> listed;

void CommandGrid::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CommandGrid>(info)
        .Field("Button", &CommandGrid::_button)
        .Operation("FilterButtons", &CommandGrid::FilterButtons);
}

// An empty text from the command becomes "label: done"; any other is logged as a warning and shown
// in place of "done".
static void Run(const std::string& label, const std::function<std::string()>& command) {
    try {
        const std::string obstacle = command();
        if (!obstacle.empty()) Debug::LogWarning("[DebugMenu] " + obstacle);
        DebugMenuManager::Tell(label + ": " + (obstacle.empty() ? "done" : obstacle));
    } catch (const std::exception& error) {
        // Errors derived from std::exception end here, so a failing command costs a log entry and
        // a message, and the menu stays usable.
        Kiln::LogError("[DebugMenu] " + label, std::current_exception());
        DebugMenuManager::Tell(label + " has failed: " + error.what());
    }
}

void CommandGrid::Add(const std::string& label, std::function<std::string()> command) {
    auto& button = _instantiator->Instantiate(_button, Object());
    // FilterButtons compares this name, not the visible text, so both must get the label.
    button.SetName(label);
    button.GetInChildren<Kiln::Text>()->SetText(label);
    button.Add(button.Get<Kiln::Button>()->OnClick.Raised().Subscribe(
        [label, command = std::move(command)](auto) { Run(label, command); }));
}

void CommandGrid::FilterButtons(const std::string& query) {
    const auto wanted = Kiln::Trim(query);
    // Takes unsigned characters because std::tolower is undefined for negative values, which a
    // plain char may hold.
    const auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    // A search for an empty text returns an empty range, just like a failed one, so a blank query
    // needs its own test to show all buttons. The query " gem " finds "Add Gems".
    for (const auto& button : Object().Children())
        button->SetActive(wanted.empty() || !std::ranges::search(button->Name(), wanted, isSame).empty());
}

} // namespace Quorvel::Tillwick
