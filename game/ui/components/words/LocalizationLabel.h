#pragma once

#include <string>
#include <vector>

#include "game/ui/components/words/LocalizeTarget.h"

namespace tallivar {

// Shows the text of its key in the Label on the same object. An id that doesn't exist leaves the label empty. The templates' parts add this
// component if they have a "key". Code that sets texts itself uses SetText.h.
class LocalizationLabel final : public LocalizeKeysTarget {
public:
    // How a text is processed, in this order
    bool useRichTag = true;              // replaces the game's own tags; key prompts then follow device and bindings
    std::vector<std::string> extraStrs;  // inserted at {0}, {1}...
    bool isInlay = false;                // inserts the text, processed as above, into the literal text inlayStr, at {0}
    std::string inlayStr;

    // Show another text, by id or as it is. When the label is enabled again or the language changes, it returns to the text of its key
    void ChangeLocalization(std::string_view textId);
    void ChangeText(std::string_view text);
    std::string_view CurrentText() const;

    // Removes the key and disables this component. The Label keeps its text and can be set by other code.
    void Detach();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<LocalizationLabel>& f);

private:
    void OnDoLocalizeHandle(std::optional<std::string_view> primaryText, std::optional<std::string_view> secondaryText) override;
    std::string Prepared(std::string_view text) const;
    void RenewPrompts();

    std::string textWithPrompts_;  // the shown text with its original tags; empty without key prompts
};

}  // namespace tallivar
