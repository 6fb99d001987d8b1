// Functions that set the text of a label. Each first detaches the label's LocalizationLabel, changes only what is different, and ignores a
// null label. A pattern with more placeholders than arguments is shown as it is.
//
// These texts don't change with the language, so the code that sets them must also listen to "CHANGED" of the LocalizationManager.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/core/text/Format.h"
#include "engine/ui/drawing/Label.h"

namespace tallivar {

// Detaches the label's LocalizationLabel, so that it no longer replaces the label's text.
void PrepareText(const Ref<Label>& label);

// SetText(title, name), or with a pattern: SetText(count, "{0}/{1}", owned, needed). After the first calls no memory is allocated.
void SetText(const Ref<Label>& label, std::string_view text);
void SetText(const Ref<Label>& label, std::string_view pattern, std::initializer_list<FormatArgument> arguments);
void SetText(const Ref<Label>& label, std::string_view pattern, const FormatArgument& first, const auto&... others) {
    SetText(label, pattern, {first, others...});
}

// Inserts the arguments into the text that is named by the UICustomData on the label's object, and shows it.
void RefreshByCustomData(const Ref<Label>& label, std::initializer_list<FormatArgument> arguments);
void RefreshByCustomData(const Ref<Label>& label, const auto&... arguments) { RefreshByCustomData(label, {FormatArgument(arguments)...}); }

// Sets the text, and updates the size of the TextSizeFitting on the label's object before returning.
void SetTextFit(const Ref<Label>& label, std::string_view pattern, std::initializer_list<FormatArgument> arguments);
void SetTextFit(const Ref<Label>& label, std::string_view pattern, const auto&... arguments) {
    SetTextFit(label, pattern, {FormatArgument(arguments)...});
}

// Replaces each "{name:default}" by the rules' global variable of that name, or by the default if there is no such variable.
std::string ResolveTemplateVariables(std::string_view text);

// Stores the id of the text that RefreshByCustomData shows in the label on the same object.
class UICustomData final : public Component {
public:
    std::string customData;  // the id of a text with placeholders such as {0}, or "id:a,b" with arguments for it

    static void Describe(Fields<UICustomData>& f);
};

}  // namespace tallivar
