#pragma once

#include <optional>
#include <vector>

#include "engine/core/scene/Component.h"
#include "engine/graph/talks/TalkRequests.h"

namespace tallivar {

class Button;

// The options of a dialogue's choice, as a column of buttons. It reads keys and gamepad itself. Locked options are shown but skipped.
class DialogueChoiceShowBox final : public Component {
public:
    static void Describe(Fields<DialogueChoiceShowBox>& f);

    Ref<Button> choiceButtonPrefab;  // inactive; its copies are created beside it
    bool allowCancel = false;

    void Init(TalkChoice choice);
    // Reports the chosen option's output to the dialogue, or -1 for a cancel, and hides the box.
    void Select(int output);
    void Hide();

    int SelectedIndex() const { return selectedIndex_; }
    void MoveSelection(int direction);
    void ConfirmCurrent();

    // Runs after the hero's input receiver, so that the press that ends a dialogue doesn't start the next one.
    void OnLate() override;

private:
    void SetSelectedIndex(int index);

    std::optional<TalkChoice> choice_;
    std::vector<Ref<Button>> spawned_;
    int selectedIndex_ = -1, holdDir_ = 0;
};

}  // namespace tallivar
