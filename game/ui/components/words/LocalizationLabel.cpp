/*
 * Puts localized text on the object's Label after converting tags, filling in arguments and
 * wrapping the result. New texts go through ChangeText, which also keeps the source of a text with
 * input prompts. When the prompts change, RenewPrompts prepares that source again.
 */
#include "game/ui/components/words/LocalizationLabel.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "engine/ui/drawing/Label.h"
#include "game/common/text/I18n.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/ui/components/words/RichTagManager.h"

namespace tallivar {

void LocalizationLabel::Describe(Fields<LocalizationLabel>& f) {
    f.Base<LocalizeKeysTarget>();
    f("useRichTag", &LocalizationLabel::useRichTag);
    f("extraStrs", &LocalizationLabel::extraStrs);
    f("isInlay", &LocalizationLabel::isInlay);
    f("inlayStr", &LocalizationLabel::inlayStr);
}
REGISTER(LocalizationLabel);

void LocalizationLabel::OnEnabled() {
    PromptsChanged().Add(this, &LocalizationLabel::RenewPrompts);
    LocalizeKeysTarget::OnEnabled();
}

void LocalizationLabel::OnDisabled() {
    PromptsChanged().Remove(this, &LocalizationLabel::RenewPrompts);
    LocalizeKeysTarget::OnDisabled();
}

void LocalizationLabel::Detach() {
    key.clear();
    textWithPrompts_.clear();
    enableUpdate = false;
    SetEnabled(false);
}

void LocalizationLabel::OnDoLocalizeHandle(std::optional<std::string_view> primaryText, std::optional<std::string_view> secondaryText) {
    ChangeText(primaryText.value_or(""));
}

void LocalizationLabel::ChangeLocalization(std::string_view textId) { ChangeText(FindLocalizedText(textId).value_or("")); }

void LocalizationLabel::ChangeText(std::string_view text) {
    const std::string shown = Prepared(text);
    // The unconverted text is kept, because the prompts can't be replaced in the finished one. An
    // empty value means there is nothing to renew.
    textWithPrompts_ = useRichTag && RichTagManager::Instance()->HasPrompts(text) ? text : "";
    if (Label* label = Get<Label>()) label->SetText(shown);
}

std::string LocalizationLabel::Prepared(std::string_view text) const {
    std::string result = useRichTag ? RichTagManager::Instance()->CovertText(text) : std::string(text);
    // Tags are converted before the arguments are inserted, so tags inside `extraStrs` aren't
    // converted here. Without arguments the text isn't used as a pattern, and its braces stay as
    // they are.
    if (!extraStrs.empty()) {
        const std::string pattern = std::exchange(result, {});
        AppendFormat(result, pattern, std::vector<FormatArgument>(extraStrs.begin(), extraStrs.end()));
    }
    // With the argument "3", "{0} left" becomes "3 left", and an `inlayStr` of "[{0}]" then gives
    // "[3 left]".
    return isInlay ? Format(inlayStr, result) : result;
}

void LocalizationLabel::RenewPrompts() {
    // Passes a copy, because ChangeText assigns to `textWithPrompts_` while it still reads the
    // text.
    if (!textWithPrompts_.empty()) ChangeText(std::string(textWithPrompts_));
}

std::string_view LocalizationLabel::CurrentText() const {
    const Label* label = Get<Label>();
    return label ? std::string_view(label->Text()) : "";
}

}  // namespace tallivar
