/*
 * Turns key strokes into edits of a line of text, for one field at a time, which a shared Keyboard
 * record names. TypeIntoEdited hands the strokes to that field, where they change edit_. TakeEdit
 * then copies the letters to text_ and raises changed, and Show draws them together with caret,
 * marking and unfinished composition. ReturnKeys gives up the keyboard separately, once no field
 * is edited.
 */
#include "engine/ui/controls/InputField.h"

#include "engine/core/System.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/input/Devices.h"
#include "engine/text/Utf8.h"
#include "engine/ui/drawing/Label.h"

namespace tallivar {
namespace {

constexpr double blinkSeconds = 1;

// The field that receives the keyboard. In the frame in which editing ends, keys are still withheld from other code.
struct Keyboard {
    Ref<InputField> edited;
    // Set by Activate and cleared only in ReturnKeys, so passing from one field to another doesn't
    // end typing in between.
    bool taken = false;
};

void ShowIf(const Ref<Graphic>& graphic, bool shown) {
    if (graphic) graphic->SetEnabled(shown);
}

}  // namespace

// ---- The text

void InputField::Set(std::string_view text) {
    if (text == text_) return;
    SetQuietly(text);
    changed.Raise(text_);
}

void InputField::SetQuietly(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    edit_.SetLetters(ToLetters(text_));
    Show();
}

void InputField::SetPassword(bool password) {
    password_ = password;
    Show();
}

void InputField::CaretToEnd() {
    edit_.MoveCaret(std::numeric_limits<int>::max(), false);
    Show();
}

// ---- Beginning and ending an edit

bool InputField::Editing() const { return The<Keyboard>().edited == this; }

void InputField::Activate() {
    if (Editing() || !IsUsable()) return;
    if (InputField* other = The<Keyboard>().edited.Get()) other->Deactivate();
    Select();
    // Listeners to both signals may have begun to edit another field, or disabled this one.
    if (The<Keyboard>().edited || !IsUsable()) return;
    The<Keyboard>() = {this, true};
    The<Devices>().BeginTyping();

    textBeforeEdit_ = text_;
    // Type ignores strokes in this frame. A listener that activates the field again during Type
    // thereby also drops the remaining strokes.
    activatedInFrame_ = Time::Frame();
    lastStroke_ = Time::UnscaledNow();
    edit_.MarkAll();
    Show();
}

void InputField::Deactivate() {
    if (!Editing()) return;
    // Cleared before the listeners run, so that they may activate a field and a nested call
    // returns at once. Keyboard::taken stays set until ReturnKeys.
    The<Keyboard>().edited = nullptr;
    composition_.clear();
    Show();
    // A copy, because listeners often clear the field.
    ended.Raise(std::string(text_));
}

void InputField::ReturnKeys() {
    Keyboard& keyboard = The<Keyboard>();
    if (!keyboard.edited && std::exchange(keyboard.taken, false)) The<Devices>().EndTyping();
}

// ---- Keys

void InputField::TypeIntoEdited() {
    if (InputField* field = The<Keyboard>().edited.Get()) field->Type();
}

void InputField::Type() {
    if (!IsUsable()) return Deactivate();
    const Devices& devices = The<Devices>();
    const auto listens = [this] { return Editing() && activatedInFrame_ != Time::Frame(); };
    // While an input method is composing letters, Return, Escape and the arrow keys are meant for that.
    const bool composing = !composition_.empty();
    bool changes = false;
    for (const KeyStroke& stroke : devices.Strokes()) {
        if (!listens()) break;
        if (!stroke.text.empty()) Insert(stroke.text);
        if (stroke.text.empty() && !composing) Obey(stroke);
        changes = true;
    }
    if (!Editing()) return;
    // Taken over only after the strokes, so a Return that finishes a composition is still judged
    // by the letters shown before and doesn't end the edit.
    if (editable && listens() && composition_ != devices.Composition()) {
        composition_ = devices.Composition();
        changes = true;
    }
    if (changes) {
        lastStroke_ = Time::UnscaledNow();
        Show();
    }
    // The caret is visible for the first 0.6 s of each second since the last stroke, so it stays
    // on while the player types. This must follow Show, which switches it on.
    ShowIf(caret, std::fmod(Time::UnscaledNow() - lastStroke_, blinkSeconds) < blinkSeconds * 0.6);
}

void InputField::Obey(const KeyStroke& stroke) {
    const int direction = stroke.key == Key::LeftArrow || stroke.key == Key::Backspace ? -1 : 1;
    switch (stroke.key) {
        case Key::Escape:
            if (editable) Set(textBeforeEdit_);
            return Deactivate();
        case Key::Return:
        case Key::PadEnter: return Deactivate();
        case Key::Home: return edit_.MoveCaret(0, stroke.shift);
        case Key::End: return edit_.MoveCaret(std::numeric_limits<int>::max(), stroke.shift);
        case Key::LeftArrow:
        case Key::RightArrow:
            // Without Shift, an arrow key only dissolves the marking. If it reaches from 2 to 5,
            // Left puts the caret at 2 and Right at 5.
            if (!stroke.shift && !edit_.Marked().empty())
                return edit_.MoveCaret(direction < 0 ? edit_.MarkStart() : edit_.MarkEnd(), false);
            return edit_.MoveCaret(edit_.Beside(direction, stroke.control), stroke.shift);
        case Key::Backspace:
        case Key::Delete:
            if (editable) edit_.Erase(direction, stroke.control);
            return TakeEdit();
        default:
            // Control with Alt types special letters on some keyboards.
            if (stroke.control && !stroke.alt) ObeyShortcut(stroke);
    }
}

void InputField::ObeyShortcut(const KeyStroke& stroke) {
    if (stroke.key == Key::A) edit_.MarkAll();
    // Pasted text passes the same filter as typed text, so line breaks are dropped.
    if (stroke.key == Key::V) Insert(The<System>().Clipboard());
    if ((stroke.key != Key::C && stroke.key != Key::X) || edit_.Marked().empty() || password_) return;

    The<System>().SetClipboard(ToUtf8(edit_.Marked()));
    if (stroke.key == Key::X && editable) {
        edit_.Insert({});
        TakeEdit();
    }
}

void InputField::Insert(std::string_view text) {
    std::u32string letters = ToLetters(text);
    std::erase_if(letters, [this](char32_t letter) { return letter < ' ' || letter == U'\x7f' || (accepts && !accepts(letter)); });
    // Returns before the edit if no letter is left, because inserting nothing would delete the
    // marked text.
    if (!editable || letters.empty()) return;
    edit_.Insert(letters);
    TakeEdit();
}

// Carries the letters over to text_ without SetQuietly, which would move the caret to the end. The
// event gets a separate copy, which stays the same if a listener sets the field.
void InputField::TakeEdit() {
    const std::string text = ToUtf8(edit_.Letters());
    if (std::exchange(text_, text) != text) changed.Raise(text);
}

// ---- Hooks and input

void InputField::OnEnabled() {
    Selectable::OnEnabled();
    Show();
}

void InputField::OnDisabled() {
    Deactivate();
    Selectable::OnDisabled();
}

void InputField::OnDown(const PointerEvent& event) {
    Selectable::OnDown(event);
    if (!Accepts(event)) return;
    Activate();
    // Comes after Activate, which marks all: the press then replaces that marking with a caret
    // near the pointer.
    PointAt(event.position, false);
}

void InputField::OnDrag(const PointerEvent& event) {
    if (Accepts(event)) PointAt(event.position, true);
}

void InputField::OnDeselect(const PointerEvent& event) {
    Selectable::OnDeselect(event);
    Deactivate();
}

void InputField::PointAt(Vec2 screenPoint, bool marks) {
    const std::optional<Vec2> local = line && Editing() ? line->GetRect().FromScreen(screenPoint) : std::nullopt;
    // The caret stays put during a composition, because the composed letters are shown at its
    // place.
    if (!local || !composition_.empty()) return;
    // Measured from the line's own left edge, which moves with the sliding, so slid_ needs no
    // correction here.
    edit_.MoveCaret(line->Arranged().LetterNear(local->x - line->GetRect().Box().min.x), marks);
    lastStroke_ = Time::UnscaledNow();
    Show();
}

// ---- Display

void InputField::Show() {
    if (!IsCreated() || !line) return;
    const std::u32string composed = ToLetters(composition_);
    std::u32string letters = edit_.Letters();
    // Composed letters are added only to this copy for display, and edit_ and text_ stay without
    // them.
    letters.insert(edit_.Caret(), composed);
    // One dot for each letter keeps the places in the shown line in step with those in edit_.
    if (password_) letters.assign(letters.size(), U'•');
    line->SetMarkup(false);
    line->SetText(ToUtf8(letters));

    const bool editing = Editing() || Held() == ControlState::Selected;
    ShowIf(placeholder, letters.empty());
    ShowIf(frame, editing);
    ShowIf(caret, editing);
    ShowIf(marking, editing);
    ShowCaret(editing, static_cast<int>(composed.size()));
}

// Moves the line so that the caret stays visible. Letters that are still being composed are shown as marked.
void InputField::ShowCaret(bool editing, int composed) {
    const TextBlock& text = line->Arranged();
    Rect& rect = line->GetRect();
    const float caretAt = text.OffsetOf(edit_.Caret() + composed), room = rect.Width() - (caret ? caret->GetRect().Width() : 0);
    const float furthest = std::max(0.f, text.OffsetOf(text.LetterCount()) - room);
    // The inner limits keep the caret in view, and the outer ones leave no gap behind the text.
    // With room 100, the caret at 130 and the text's end at 150, slid_ goes from 0 to 30. It moves
    // back to 20 when the caret goes to 20.
    slid_ = editing ? Clamp(Clamp(slid_, caretAt - room, caretAt), 0.f, furthest) : 0;
    rect.SetAnchoredPosition({-slid_, rect.AnchoredPosition().y});

    if (marking) {
        const float from = text.OffsetOf(composed > 0 ? edit_.Caret() : edit_.MarkStart());
        const float to = composed > 0 ? caretAt : text.OffsetOf(edit_.MarkEnd());
        marking->GetRect().SetAnchoredPosition({from - slid_, 0});
        marking->GetRect().SetSize(Horizontal, to - from);
    }
    if (caret) {
        caret->GetRect().SetAnchoredPosition({caretAt - slid_, 0});
        if (Editing()) The<Devices>().caretPosition = caret->GetRect().ScreenBox().min;
    }
}

void InputField::Describe(Fields<InputField>& f) {
    f.Base<Selectable>();
    f("text", &InputField::Text, &InputField::SetQuietly);
    f("password", &InputField::Password, &InputField::SetPassword);
    f("editable", &InputField::editable);
    f("line", &InputField::line);
    f("placeholder", &InputField::placeholder);
    f("caret", &InputField::caret);
    f("marking", &InputField::marking);
    f("frame", &InputField::frame);
    f("changed", &InputField::changed);
    f("ended", &InputField::ended);
}
REGISTER(InputField);

}  // namespace tallivar
