#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Selectable.h"
#include "Kiln/objects/Event.h"

#include <string>
#include <vector>

namespace Kiln {

// Shows one of several texts. A tap opens the list of them, and a tap on one of those chooses it.
class DropDown : public Selectable, public IPointerClick {
public:
    static void Describe(ClassInfo& info);

    void OnCreated() override;
    void OnDisabled() override;
    void OnPointerClick(const PointerEvent& event) override;

    const std::vector<std::string>& Options() const { return _options; }
    // Chooses the first one, without notice.
    void SetOptions(std::vector<std::string> options);

    // The place of the chosen text in the list, and the text; it is empty when the list is.
    int GetValue() const { return _value; }
    std::string Chosen() const;
    void SetValue(int value);
    void SetWithoutNotice(int value);

    Ref<Text> Label;       // shows the chosen text
    Ref<SceneObject> List; // shown while it is open
    Ref<SceneObject> Item; // a button with a text, somewhere in the list: copied for each option
    Event<int> OnChanged;

private:
    void Open();
    void Close();

    std::vector<std::string> _options;
    int _value = 0;
    std::vector<Ref<SceneObject>> _items;
};

} // namespace Kiln
