// Base classes for components that depend on the player's language.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/scene/Component.h"

namespace tallivar {

// A component that depends on the language. It is notified of language changes while enabled, and updates itself when it is enabled.
class LocalizeTarget : public Component {
public:
    bool enableUpdate = true;  // if false, the component doesn't update its text when it is enabled

    void UpdateLocalize() { OnLocalizeUpdateHandle(); }

    // A subclass that overrides one of these hooks must call the base version too.
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<LocalizeTarget>& f);

protected:
    virtual void OnLocalizeUpdateHandle() {}
    virtual void OnLanguageChanged() { UpdateLocalize(); }
};

// A component that shows the text of one id. Without an id it ignores language changes.
class LocalizeKeysTarget : public LocalizeTarget {
public:
    // The id of the text. A new one takes effect at once, even if the component is disabled.
    const std::string& Key() const { return key; }
    void SetKey(std::string_view textId);

    static void Describe(Fields<LocalizeKeysTarget>& f);

protected:
    // Receives the texts of the key in the player's first and second language. A text is empty if the id doesn't exist in its language.
    virtual void OnDoLocalizeHandle(std::optional<std::string_view> primaryText, std::optional<std::string_view> secondaryText) = 0;

    std::string key;

private:
    void OnLocalizeUpdateHandle() final;
    void OnLanguageChanged() final;
};

}  // namespace tallivar
