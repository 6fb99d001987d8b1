/*
 * Shows which press events reach a card, and lays out a short row of items. Each event handler
 * passes a text id to Note, which stores it and has Write build the whole label again. Because ids
 * are stored and not finished texts, a change of language can call Write too and get the old notes
 * in the new language.
 */
#include "engine/core/fields/Fields.h"
#include "game/common/text/I18n.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/RichTagManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// A card that writes down what it hears, newest first.
class TryOutListener final : public UIComponent {
public:
    Ref<Label> notes;
    int mostNotes = 5;
    std::string between = "\n";

    bool InvokeLongPress(UIEventClickContext& context) override {
        Note("8000_11");
        return true;
    }
    void InvokeLongPressRelease(UIEventClickContext& context) override { Note("8000_12"); }
    void InvokeClick(UIEventClickContext& context) override { Note("8000_13"); }

    // What code writes doesn't follow the language by itself.
    void OnCreated() override { LocalizationManager::Instance()->AddListener(CHANGED, this, &TryOutListener::Write); }

    static void Describe(Fields<TryOutListener>& f) {
        f("notes", &TryOutListener::notes);
        f("mostNotes", &TryOutListener::mostNotes);
        f("between", &TryOutListener::between);
    }

private:
    void Note(std::string_view textId) {
        heard_.insert(heard_.begin(), textId);
        // Each call adds one note, so dropping one is enough to keep the limit. With 5, the sixth
        // note pushes out the oldest.
        if (std::ssize(heard_) > mostNotes) heard_.pop_back();
        Write();
    }

    void Write() {
        // The language can change before anything is heard, and front() must not be called on an
        // empty vector.
        if (heard_.empty()) return;
        std::string text = Format("<num>{0}</num>", ToLocalizeStr(heard_.front()));
        for (size_t older = 1; older < heard_.size(); ++older) text += between + ToLocalizeStr(heard_[older]);
        SetText(notes, RichTagManager::Instance()->CovertText(text));
    }

    // These are views, not copies, so the ids passed to Note must outlive the card. The string
    // literals used above do.
    std::vector<std::string_view> heard_;
};
REGISTER(TryOutListener);

// A short list that fills itself.
class TryOutRow final : public UIListComponent {
private:
    void OnStart() override { Rebuild(6); }
};
REGISTER(TryOutRow);

}  // namespace tallivar
