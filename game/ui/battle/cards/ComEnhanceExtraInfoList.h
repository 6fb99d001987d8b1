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

// One row of a card's small print.
class ComEnhanceExtraInfo final : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceExtraInfo>& f);

    Ref<Label> txtDes;

    void RefreshText(std::string_view text);
};

// A card's small print, as a column of rows.
class ComEnhanceExtraInfoList final : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceExtraInfoList>& f);

    Ref<UIListComponent> rows;

    // The enhancement's small print in the player's language, without what is empty or missing.
    static std::vector<std::string> TextsOf(const BaseEnhanceTemplate* enhancement);
    // Empty and missing texts get no row
    void Refresh(const BaseEnhanceTemplate* enhancement) { Refresh(TextsOf(enhancement)); }
    void Refresh(std::vector<std::string> texts);
    void ClearItems() { Refresh(std::vector<std::string>()); }

private:
    void OnDispose() override { ClearItems(); }
};

// The small print that a card shows while it is held: beside it, towards the middle of the screen, and never off the canvas.
class PopupBeside {
public:
    // `list` is the template of a ComEnhanceExtraInfoList. Without a root it lies on the card's canvas.
    void Show(const AssetRef<Template>& list, std::vector<std::string> texts, const Rect& card, SceneObject* root = nullptr);
    void Close();
    ComEnhanceExtraInfoList* Get() const { return popup_.Get(); }

private:
    Ref<ComEnhanceExtraInfoList> popup_;
};

}  // namespace tallivar
