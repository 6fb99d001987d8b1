#pragma once

#include <functional>
#include <string>

#include "engine/core/Event.h"
#include "engine/ui/controls/EditedLine.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

struct KeyStroke;
class Label;

// One line to type into, with caret, marking, copy and paste, and Chinese composition shown in place.
//
// Typed text is on only while a field is edited, else an input method would swallow the keys that move the hero.
class InputField final : public Selectable, public DragHandler, public SubmitHandler {
public:
    const std::string& Text() const { return text_; }
    void Set(std::string_view text);
    void SetQuietly(std::string_view text);
    Event<std::string> changed;

    // Shows dots, and lets nothing be copied.
    bool Password() const { return password_; }
    void SetPassword(bool password);
    // Off, the text can still be marked and copied, but not changed by hand.
    bool editable = true;
    // Lets single characters be refused.
    std::function<bool(char32_t letter)> accepts;

    // Selects it and begins the edit, with all text marked. What is typed in this very frame is dropped: that is the key that opened it.
    void Activate();
    bool Editing() const;
    void CaretToEnd();

    // Return, Escape (which puts the old text back), a lost selection and switching off end the edit, once. That happens in the key's own
    // frame, and the keys stay the field's until that frame is over. A listener may activate the field again.
    void Deactivate();
    Event<std::string> ended;

    // Its parts. The line slides inside its parent, which is also that of caret and marking; the frame is shown during the edit.
    Ref<Label> line;
    Ref<Graphic> placeholder, caret, marking, frame;

    // The engine calls these once a frame: after the pointers, and once nothing else will ask for keys in this frame.
    static void TypeIntoEdited();
    static void ReturnKeys();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnSubmit(const PointerEvent& event) override { Activate(); }
    void OnDeselect(const PointerEvent& event) override;
    static void Describe(Fields<InputField>& f);

private:
    void Type();
    void Obey(const KeyStroke& stroke);
    void ObeyShortcut(const KeyStroke& stroke);
    void Insert(std::string_view text);
    void TakeEdit();
    void PointAt(Vec2 screenPoint, bool marking);

    void Show();
    void ShowCaret(bool editing, int composed);

    std::string text_, textBeforeEdit_, composition_;
    EditedLine edit_;
    bool password_ = false;
    std::int64_t activatedInFrame_ = 0;
    double lastStroke_ = 0;
    float slid_ = 0;
};

}  // namespace tallivar
