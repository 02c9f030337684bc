/*
 * Fills a consent page with one row per choice, and turns each change of a switch into a command.
 * ShowChoices builds the rows from the scene's template, and their switches call Send, which
 * publishes through Message.
 */
#include "Quorvel.OT/ConsentPage.h"

#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/texts/LocalizedText.h"

namespace Quorvel {

static const Kiln::Listed<ConsentPage> listed;

void ConsentPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ConsentPage>(info)
        .Field("Name", &ConsentPage::_name)
        .Field("Update", &ConsentPage::_update)
        .Field("Rows", &ConsentPage::_rows)
        .Member("HasSeveral", &ConsentPage::_hasSeveral)
        .Operation("Send", &ConsentPage::Send)
        .Operation("Open", &ConsentPage::Open);
}

void ConsentPage::ShowChoices(const Choices& choices) {
    _hasSeveral.Set(choices.size() > 1);
    for (const auto& choice : choices) {
        auto& row = _instantiator->Instantiate("Consent/Choice", *_rows);
        row.SetName(choice.Id);
        const auto write = [&](const char* place, const std::string& key) {
            row.FindDescendant(place)->Get<Tillwick::LocalizedText>()->SetText(key);
        };
        write("name", "Consent." + choice.Id);
        write("sentence", "Consent." + choice.Id + ".Body");
        auto& toggle = *row.Get<Kiln::Toggle>();
        // The first value is a state, not a change by the player, so it is set without a notice.
        toggle.SetWithoutNotice(choice.IsGranted);
        // The id is copied into the callback, which is still called after the loop's choice is
        // gone.
        Add(toggle.OnChanged.Raised().Subscribe([this, id = choice.Id](bool isOn) {
            Send(_update + "|" + id + "|" + (isOn ? "true" : "false"));
        }));
    }
}

} // namespace Quorvel
