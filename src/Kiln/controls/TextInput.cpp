/*
 * Edits a text while it has the focus, and shows it in a label. A click takes the focus and sets
 * _isEdited, without which typed text and erasing are ignored. Edits go through SetText, which
 * raises OnChanged; losing the focus or being disabled ends the edit and raises OnEnded.
 */
#include "Kiln/controls/TextInput.h"

#include "Kiln/objects/Class.h"

#include <algorithm>
#include <utility>

namespace Kiln {

static const Listed<TextInput> listed;

namespace {

// Whether the byte begins a character of UTF-8 text, rather than continuing one.
bool BeginsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

} // namespace

void TextInput::Describe(ClassInfo& info) {
    Class<TextInput>(info)
        .Base<Selectable>()
        .Field("Text", &TextInput::_text)
        .Field("Label", &TextInput::Label)
        .Field("Hint", &TextInput::Hint)
        .Field("OnChanged", &TextInput::OnChanged)
        .Field("OnEnded", &TextInput::OnEnded)
        .Operation("SetText", &TextInput::SetText);
}

void TextInput::OnDisabled() {
    Selectable::OnDisabled();
    OnFocusLost();
}

void TextInput::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable()) return;
    Input::Current().SetFocus(this);
    _isEdited = true;
    Show();
}

void TextInput::OnText(const std::string& text) {
    if (_isEdited) SetText(_text + text);
}

void TextInput::OnEraseBack() {
    // Searches backwards past continuation bytes: in "né", stored as 6E C3 A9, it stops at C3 and
    // keeps only "n". base() points one past the byte found, hence the -1.
    const auto last = std::find_if(_text.rbegin(), _text.rend(), BeginsCharacter);
    if (_isEdited && last != _text.rend()) SetText({_text.begin(), last.base() - 1});
}

void TextInput::OnFocusLost() {
    // Clearing the flag here makes OnEnded come once per edit, even if disabling and focus loss
    // both arrive.
    if (!std::exchange(_isEdited, false)) return;
    Show();
    OnEnded.Raise(_text);
}

void TextInput::SetText(const std::string& text) {
    if (_text == text) return;
    SetWithoutNotice(text);
    OnChanged.Raise(text);
}

void TextInput::SetWithoutNotice(const std::string& text) {
    _text = text;
    Show();
}

void TextInput::Show() {
    if (Label) Label->SetText(_isEdited ? _text + "|" : _text);
    if (Hint) Hint->SetActive(_text.empty() && !_isEdited);
}

} // namespace Kiln
