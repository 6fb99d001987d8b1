#pragma once

#include <functional>
#include <string>

#include "engine/core/Event.h"
#include "engine/ui/controls/EditedLine.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

struct KeyStroke;
class Label;

// A single line of text input with caret, selection, copy and paste, and Chinese composition shown in place. Text input is on only while a
// field is being edited, because an input method would otherwise intercept the keys that move the hero.
class InputField final : public Selectable, public DragHandler, public SubmitHandler {
public:
    const std::string& Text() const { return text_; }
    void Set(std::string_view text);
    void SetQuietly(std::string_view text);
    Event<std::string> changed;

    // Whether the text is a password. It is shown as dots then, and can't be copied.
    bool Password() const { return password_; }
    void SetPassword(bool password);
    // If false, the player can mark and copy the text, but not change it.
    bool editable = true;
    // Decides for each typed letter whether it is accepted. If this isn't set, all are.
    std::function<bool(char32_t letter)> accepts;

    // Selects the field and begins editing with all text marked. Input of the current frame is dropped, because it is the key that opened
    // the field.
    void Activate();
    bool Editing() const;
    void CaretToEnd();

    // Ends editing. This also happens on Return, on Escape (which restores the old text), when the selection is lost, and when the field is
    // disabled. It happens in the same frame as the key, and no other code receives keys in that frame. A listener may activate the field
    // again.
    void Deactivate();
    Event<std::string> ended;

    // The field's parts. The line moves within its parent, which also contains caret and marking. The frame is visible while editing.
    Ref<Label> line;
    Ref<Graphic> placeholder, caret, marking, frame;

    // Called by the engine once a frame. The first function handles keys after the pointer input, and the second one allows other code to
    // receive keys again.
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
