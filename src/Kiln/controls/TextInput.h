#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Selectable.h"
#include "Kiln/input/Input.h"
#include "Kiln/objects/Event.h"

namespace Kiln {

// A line of text to type into. A tap begins the edit; the enter key or a tap elsewhere ends it.
class TextInput : public Selectable, public IPointerClick, public ITextTarget {
public:
    static void Describe(ClassInfo& info);

    void OnCreated() override { Show(); }
    void OnDisabled() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnText(const std::string& text) override;
    void OnEraseBack() override;
    void OnSubmit() override { Input::Current().SetFocus(nullptr); }
    void OnFocusLost() override;

    const std::string& GetText() const { return _text; }
    void SetText(const std::string& text);
    void SetWithoutNotice(const std::string& text);

    Ref<Text> Label;       // shows the text
    Ref<SceneObject> Hint; // shown while the text is empty and not edited
    Event<std::string> OnChanged;
    Event<std::string> OnEnded; // when the edit is over

private:
    void Show();

    std::string _text;
    bool _isEdited = false;
};

} // namespace Kiln
