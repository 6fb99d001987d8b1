/*
 * Shows input prompts in a panel copied from a template. The first Show builds it with one line
 * per action; each Show then fills in the texts before the panel is activated. Hide keeps the
 * built panel, while Dispose destroys it.
 */
#include "game/spare/input/prompts/RuntimeInputPromptPanel.h"

#include "engine/assets/Template.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/text/Format.h"
#include "engine/ui/drawing/Label.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {
namespace {

std::string LineName(size_t index) { return Format("PromptLine_{0}", index); }

}  // namespace

void RuntimeInputPromptPanel::Show() {
    if (!root_) Build();
    Refresh();
    root_->SetActive(true);
    root_->SetAsLastSibling();
}

void RuntimeInputPromptPanel::Hide() {
    if (root_) root_->SetActive(false);
}

void RuntimeInputPromptPanel::Refresh() {
    if (!root_) return;
    const auto write = [this](std::string_view child, std::string_view text) { root_->Child(child)->Need<Label>().SetText(text); };
    // The device is checked at each refresh, so a visible panel keeps its old title and prompts
    // until Refresh is called.
    const bool onPad = InputPromptService::UsesGamepad();
    write("PromptTitle", onPad ? plan_.gamepadTitle : plan_.keyboardTitle);
    write("PromptDescription", plan_.description);
    for (size_t i = 0; i < plan_.actions.size(); ++i) {
        const InputPromptDescriptor prompt = InputPromptService::GetPromptDescriptor(plan_.playerIndex, plan_.actions[i]);
        write(LineName(i), Format("{0}：{1}", InputActionPresentation::GetDisplayName(plan_.actions[i]), prompt.displayText));
    }
}

// Clearing `root_` makes Hide and Refresh do nothing and lets the next Show build a new panel.
void RuntimeInputPromptPanel::Dispose() { Destroy(std::exchange(root_, nullptr)); }

void RuntimeInputPromptPanel::Build() {
    root_ = CopyTemplate("RuntimePromptPanel", plan_.parent.Get());
    Rect& rect = root_->Need<Rect>();
    rect.SetAnchors(plan_.anchorMin, plan_.anchorMax);
    rect.SetPivot(plan_.pivot);
    rect.SetAnchoredPosition(plan_.anchoredPosition);
    rect.SetSizeDelta(plan_.sizeDelta);

    for (size_t i = 0; i < plan_.actions.size(); ++i) {
        SceneObject& line = Copy(*root_->Child("PromptLine"), root_.Get());
        // Refresh finds the lines by these names, so both loops must cover the same actions.
        line.SetName(LineName(i));
        line.SetActive(true);
    }
    root_->SetLayer(plan_.uiLayer);
    // Runs after the lines are added, so that they get the layer too.
    for (SceneObject* text : root_->Children()) text->SetLayer(plan_.uiLayer);
}

}  // namespace tallivar
