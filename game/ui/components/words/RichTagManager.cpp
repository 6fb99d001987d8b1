#include "game/ui/components/words/RichTagManager.h"

#include "game/common/text/Text.h"
#include "game/ui/components/words/RichTagSettings.h"

namespace tallivar {
namespace {

bool IsTag(std::string_view piece) { return piece.starts_with('<') && piece.ends_with('>'); }

// Removes and returns the first tag, or the text before it.
std::string_view TakePiece(std::string_view& text) {
    const size_t open = text.find('<'), close = text.find('>', open);
    if (close == text.npos) return std::exchange(text, {});
    const size_t length = open > 0 ? open : close + 1;
    return std::exchange(text, text.substr(length)).substr(0, length);
}

bool IsPromptTag(std::string_view key) { return EqualsIgnoringCase(key, "InputActionId"); }

const BaseRichReplaceData* FindReplacement(std::string_view key) {
    const RichTagData* data = RichTagSettings::instance()->FindMatchTagData(key);
    return data ? data->replaceData.get() : nullptr;
}

std::string Replaced(const RichTagManager::Tag& tag) {
    if (IsPromptTag(tag.key)) {
        if (std::string prompt = InputActionTipReplaceData().GetResult(tag.key, tag.value); !prompt.empty()) return prompt;
    }
    const BaseRichReplaceData* replacement = FindReplacement(tag.key);
    return replacement ? replacement->GetResult(tag.key, tag.value) : "";
}

}  // namespace

std::string RichTagManager::CovertText(std::string_view text) const {
    std::string result;
    while (!text.empty()) {
        const std::string_view piece = TakePiece(text);
        const std::string replaced = IsTag(piece) ? Replaced(GetTagKeyAndValue(piece)) : "";
        result += replaced.empty() ? piece : replaced;
    }
    return result;
}

bool RichTagManager::HasPrompts(std::string_view text) const {
    while (!text.empty()) {
        const std::string_view piece = TakePiece(text);
        if (!IsTag(piece)) continue;
        const std::string_view key = GetTagKeyAndValue(piece).key;
        if (IsPromptTag(key) || dynamic_cast<const InputActionTipReplaceData*>(FindReplacement(key))) return true;
    }
    return false;
}

RichTagManager::Tag RichTagManager::GetTagKeyAndValue(std::string_view tagText) {
    while (tagText.starts_with('<')) tagText.remove_prefix(1);
    while (tagText.ends_with('>')) tagText.remove_suffix(1);
    const std::vector<std::string_view> pieces = SplitText(tagText, '=');
    return {pieces.front(), pieces.size() > 1 ? pieces[1] : ""};
}

}  // namespace tallivar
