#pragma once

#include <string>
#include <vector>

#include "game/ui/components/words/LocalizeTarget.h"

namespace tallivar {

// Writes the text of its key into the Label beside it; an id that doesn't exist leaves that empty. The skin's parts bring one along
// when they are given a "key". Code that writes a text itself does so through SetText.h.
class LocalizationLabel final : public LocalizeKeysTarget {
public:
    // What is done to a text, in this order
    bool useRichTag = true;              // the game's own tags become markup; key prompts then follow device and bindings
    std::vector<std::string> extraStrs;  // fill {0}, {1}...
    bool isInlay = false;                // the result is set into inlayStr, at {0}
    std::string inlayStr;

    // Show another text, by id or as it is, and keep the key
    void ChangeLocalization(std::string_view textId);
    void ChangeText(std::string_view text);
    std::string_view CurrentText() const;

    // Gives up its key and leaves the Label, as it stands, to others.
    void Detach();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<LocalizationLabel>& f);

private:
    void OnDoLocalizeHandle(std::optional<std::string_view> primaryText, std::optional<std::string_view> secondaryText) override;
    std::string Prepared(std::string_view text) const;
    void RenewPrompts();

    std::string textWithPrompts_;  // what is shown, with its tags unread; empty if it names no key
};

}  // namespace tallivar
