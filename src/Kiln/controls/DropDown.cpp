/*
 * Keeps an index into a list of texts and builds the open list from copies of one template item. A
 * click on a copy closes the list, which destroys the copies, and then sets that copy's index.
 * SetValue and SetOptions both go through SetWithoutNotice, which fits the index to the options
 * and updates the label; only SetValue raises OnChanged.
 */
#include "Kiln/controls/DropDown.h"

#include "Kiln/controls/Button.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"

#include <algorithm>
#include <utility>

namespace Kiln {

static const Listed<DropDown> listed;

void DropDown::Describe(ClassInfo& info) {
    Class<DropDown>(info)
        .Base<Selectable>()
        .Field("Options", &DropDown::_options)
        .Field("Value", &DropDown::_value)
        .Field("Label", &DropDown::Label)
        .Field("List", &DropDown::List)
        .Field("Item", &DropDown::Item)
        .Field("OnChanged", &DropDown::OnChanged)
        .Operation("SetValue", &DropDown::SetValue);
}

void DropDown::OnCreated() {
    Item->SetActive(false);
    List->SetActive(false);
    SetWithoutNotice(_value);
}

void DropDown::OnDisabled() {
    Selectable::OnDisabled();
    Close();
}

void DropDown::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable()) return;
    if (List->IsSetActive()) {
        Close();
    } else {
        Open();
    }
}

void DropDown::Open() {
    for (int i = 0; i < static_cast<int>(_options.size()); ++i) {
        auto& item = Engine::Current().world.Copy(*Item, Object().Context(), Item->Parent());
        item.GetInChildren<Text>()->SetText(_options[static_cast<std::size_t>(i)]);
        item.GetInChildren<Button>()
            ->OnClick.Raised()
            .Subscribe([this, i](NoValue) {
                Close();
                SetValue(i);
            })
            .AddTo(item);
        item.SetActive(true);
        _items.emplace_back(item);
    }
    List->SetActive(true);
}

void DropDown::Close() {
    if (List) List->SetActive(false);
    for (const auto& item : std::exchange(_items, {}))
        if (item) item->Destroy();
}

void DropDown::SetOptions(std::vector<std::string> options) {
    // Open copies carry indexes into the old options, so they must go first.
    Close();
    _options = std::move(options);
    SetWithoutNotice(0);
}

std::string DropDown::Chosen() const {
    return _options.empty() ? "" : _options[static_cast<std::size_t>(_value)];
}

void DropDown::SetValue(int value) {
    // The comparison below uses the fitted value: with three options and value 2, SetValue(7)
    // stays at 2 and raises nothing.
    const int before = _value;
    SetWithoutNotice(value);
    if (_value != before) OnChanged.Raise(_value);
}

void DropDown::SetWithoutNotice(int value) {
    // An empty list gives max(0, -1) = 0, so clamp gets bounds in order and the value becomes 0.
    _value = std::clamp(value, 0, std::max(0, static_cast<int>(_options.size()) - 1));
    if (Label) Label->SetText(Chosen());
}

} // namespace Kiln
