// Components that follow the player's language.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/scene/Component.h"

namespace tallivar {

// Hears of a new language for as long as it is on, and catches up when it is switched on.
class LocalizeTarget : public Component {
public:
    bool enableUpdate = true;  // off, it doesn't catch up

    void UpdateLocalize() { OnLocalizeUpdateHandle(); }

    // A subclass that overrides one of these calls it too.
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<LocalizeTarget>& f);

protected:
    virtual void OnLocalizeUpdateHandle() {}
    virtual void OnLanguageChanged() { UpdateLocalize(); }
};

// A target for one text id. While it has none, a new language doesn't concern it.
class LocalizeKeysTarget : public LocalizeTarget {
public:
    // A new key shows at once, whether the component is on or not.
    const std::string& Key() const { return key; }
    void SetKey(std::string_view textId);

    static void Describe(Fields<LocalizeKeysTarget>& f);

protected:
    // Either text is none if its language lacks the id.
    virtual void OnDoLocalizeHandle(std::optional<std::string_view> primaryText, std::optional<std::string_view> secondaryText) = 0;

    std::string key;

private:
    void OnLocalizeUpdateHandle() final;
    void OnLanguageChanged() final;
};

}  // namespace tallivar
