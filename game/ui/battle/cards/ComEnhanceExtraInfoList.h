#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class BaseEnhanceTemplate;
class Label;
class Template;
class UIListComponent;

bool HasSmallPrint(const BaseEnhanceTemplate* enhancement);

// One line of a card's extra information, such as the radius or the duration of an effect.
class ComEnhanceExtraInfo final : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceExtraInfo>& f);

    Ref<Label> txtDes;

    void RefreshText(std::string_view text);
};

// The extra information of an enhancement, also called its small print, as a column of lines. It has the details that the card leaves out.
class ComEnhanceExtraInfoList final : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceExtraInfoList>& f);

    Ref<UIListComponent> rows;

    // Returns the extra information of an enhancement in the player's language, without texts that are empty or missing.
    static std::vector<std::string> TextsOf(const BaseEnhanceTemplate* enhancement);
    // Show one line for each text. Empty and missing texts are left out
    void Refresh(const BaseEnhanceTemplate* enhancement) { Refresh(TextsOf(enhancement)); }
    void Refresh(std::vector<std::string> texts);
    void ClearItems() { Refresh(std::vector<std::string>()); }

private:
    void OnDispose() override { ClearItems(); }
};

// The popup with a card's extra information during a long press. It is beside the card, towards the middle of the screen, and always
// completely on the canvas.
class PopupBeside {
public:
    // Shows the texts beside the card, or returns false if there are none. `list` is the template of a ComEnhanceExtraInfoList. By default
    // the popup is put on the card's canvas.
    bool Show(const AssetRef<Template>& list, std::vector<std::string> texts, const Rect& card, SceneObject* root = nullptr);
    void Close();
    ComEnhanceExtraInfoList* Get() const { return popup_.Get(); }

private:
    Ref<ComEnhanceExtraInfoList> popup_;
};

}  // namespace tallivar
