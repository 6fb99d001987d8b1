// How code writes into a label. Each of these first detaches the label's LocalizationLabel, writes only what differs, and does nothing
// for a label that is none. A pattern with more places than arguments is shown as it is.
//
// Such texts don't follow a new language: who writes them also listens to "CHANGED" on the LocalizationManager.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/core/text/Format.h"
#include "engine/ui/drawing/Label.h"

namespace tallivar {

// Only detaches.
void PrepareText(const Ref<Label>& label);

// SetText(title, name), or with a pattern: SetText(count, "{0}/{1}", owned, needed). Allocates nothing once warm.
void SetText(const Ref<Label>& label, std::string_view text);
void SetText(const Ref<Label>& label, std::string_view pattern, std::initializer_list<FormatArgument> arguments);
void SetText(const Ref<Label>& label, std::string_view pattern, const FormatArgument& first, const auto&... others) {
    SetText(label, pattern, {first, others...});
}

// The pattern is the text that the UICustomData beside the label names.
void RefreshByCustomData(const Ref<Label>& label, std::initializer_list<FormatArgument> arguments);
void RefreshByCustomData(const Ref<Label>& label, const auto&... arguments) { RefreshByCustomData(label, {FormatArgument(arguments)...}); }

// The TextSizeFitting beside the label has given it its new size when this returns.
void SetTextFit(const Ref<Label>& label, std::string_view pattern, std::initializer_list<FormatArgument> arguments);
void SetTextFit(const Ref<Label>& label, std::string_view pattern, const auto&... arguments) {
    SetTextFit(label, pattern, {FormatArgument(arguments)...});
}

// Replaces each "{name:default}" by the rules' global variable of that name, or else by the default.
std::string ResolveTemplateVariables(std::string_view text);

// Keeps the pattern for RefreshByCustomData in the template, beside its label.
class UICustomData final : public Component {
public:
    std::string customData;  // a text id, or "id:a,b"

    static void Describe(Fields<UICustomData>& f);
};

}  // namespace tallivar
