#pragma once

#include <optional>
#include <vector>

#include "engine/core/scene/Component.h"
#include "engine/graph/talks/TalkRequests.h"

namespace tallivar {

class Button;

// The options of a dialogue's choice, as a column of buttons. It reads keys and pad itself. Locked options are listed and passed over.
class DialogueChoiceShowBox final : public Component {
public:
    static void Describe(Fields<DialogueChoiceShowBox>& f);

    Ref<Button> choiceButtonPrefab;  // inactive, among its future copies
    bool allowCancel = false;

    void Init(TalkChoice choice);
    // Answers the choice with an output, or -1 for a cancel, and hides.
    void Select(int output);
    void Hide();

    int SelectedIndex() const { return selectedIndex_; }
    void MoveSelection(int direction);
    void ConfirmCurrent();

    // After the hero's receiver, so that the press that ends a talk doesn't start the next.
    void OnLate() override;

private:
    void SetSelectedIndex(int index);

    std::optional<TalkChoice> choice_;
    std::vector<Ref<Button>> spawned_;
    int selectedIndex_ = -1, holdDir_ = 0;
    bool awaitConfirmRelease_ = false;
};

}  // namespace tallivar
