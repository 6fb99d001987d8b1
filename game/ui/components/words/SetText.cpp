#include "game/ui/components/words/SetText.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "game/common/Logger.h"
#include "game/common/text/I18n.h"
#include "game/common/text/Text.h"
#include "game/ui/components/Needs.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/components/words/TextSizeFitting.h"

namespace tallivar {
namespace {

struct SpareText {
    std::string room;
};

void ReportMissing(std::string_view component, const Label& label) {
    // The label lacks the component that is needed for the update.
    if (Logger* logger = Logger::Instance()) logger->LogError(Format("想要刷新的Txt没有{0},Txt名为:{1}", component, label.ObjectName()));
}

// The value for "name:default". Empty if the text between the braces has another form.
std::optional<std::string> VariableValue(std::string_view inside) {
    const size_t colon = inside.find(':');
    if (colon == 0 || colon == inside.npos || inside.find('\n', colon) != inside.npos) return std::nullopt;
    const std::string_view name = Trimmed(inside.substr(0, colon));
    const std::string fallback(inside.substr(colon + 1));
    return name.empty() ? fallback : FindGlobalVariableText(name).value_or(fallback);
}

}  // namespace

void UICustomData::Describe(Fields<UICustomData>& f) { f("customData", &UICustomData::customData); }
REGISTER(UICustomData);

void PrepareText(const Ref<Label>& label) {
    if (LocalizationLabel* localized = label ? label->Get<LocalizationLabel>() : nullptr) localized->Detach();
}

void SetText(const Ref<Label>& label, std::string_view text) {
    PrepareText(label);
    if (label) label->SetText(text);
}

void SetText(const Ref<Label>& label, std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
    // Takes the buffer during the call, because a listener of the label may set another text meanwhile.
    std::string text = std::move(The<SpareText>().room);
    text.clear();
    AppendFormat(text, pattern, arguments);
    SetText(label, text);
    The<SpareText>().room = std::move(text);
}

void RefreshByCustomData(const Ref<Label>& label, std::initializer_list<FormatArgument> arguments) {
    if (!label) return;
    if (const UICustomData* data = label->Get<UICustomData>()) return SetText(label, ToLocalizeStr(data->customData), arguments);
    PrepareText(label);
    ReportMissing("CustomData", *label);
}

void SetTextFit(const Ref<Label>& label, std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
    if (!label) return;
    TextSizeFitting* fitting = label->Get<TextSizeFitting>();
    if (!fitting) ReportMissing("TextSizeFitting", *label);
    SetText(label, pattern, arguments);
    if (fitting) fitting->FitSize();
}

std::string ResolveTemplateVariables(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        const size_t end = text.front() == '{' ? text.find('}') : text.npos;
        const std::optional<std::string> value = end == text.npos ? std::nullopt : VariableValue(text.substr(1, end - 1));
        result += value ? *value : text.substr(0, 1);
        text.remove_prefix(value ? end + 1 : 1);
    }
    return result;
}

}  // namespace tallivar
