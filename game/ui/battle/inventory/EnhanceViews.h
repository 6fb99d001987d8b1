// The three parts of the inventory.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class BaseEnhanceTemplate;
class EnhanceManager;
class ExtraEnhanceButton;
class Label;
class Picture;
class Sprite;
class UIListComponent;

// Tells about what was picked last.
class EnhanceInfoView final : public Component {
public:
    static void Describe(Fields<EnhanceInfoView>& f);

    Ref<Picture> enhanceInfoIcon;
    Ref<Label> local_Name, local_Info;
    Ref<SceneObject> local_Empty;

    // Null, or an empty info key, shows that there is nothing to tell
    void ShowEnhanceInfo(const BaseEnhanceTemplate* enhance);
    void ShowEnhanceInfo(AssetRef<Sprite> icon, std::string_view nameKey, std::string_view infoKey);
};

// One button for each slot type, with the last owned enhancement of that type.
class SeriesEnhanceView final : public Component {
public:
    // Ends by clicking the button of the module slot.
    void Refresh(const EnhanceManager& enhancements, EnhanceInfoView& infoView);
};

// The enhancements that take no slot, on pages of buttons with a dot for each page. It needs a CustomScroll on its object.
class ExtraEnhanceView final : public Component {
public:
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;
    static void Describe(Fields<ExtraEnhanceView>& f);

    Ref<UIListComponent> pages, dots;
    Colour defaultColor = Colour::FromBytes(0, 20, 41), selectColor = Colour::FromBytes(54, 227, 237);

    void Refresh(const EnhanceManager& enhancements, EnhanceInfoView& infoView);
    // Modules are ignored
    void EnhanceAdd(const Enhancement& enhance);
    void EnhanceRemove(const Enhancement& enhance);
    int PageNum() const;

    void OnCreated() override;

private:
    void Rebuild();
    std::vector<ExtraEnhanceButton*> ButtonsOf(int page) const;
    void ShowDots();
    void BeginDrag(int page);
    void EndDrag(int page);

    std::vector<Enhancement> extras_;
    Ref<EnhanceInfoView> infoView_;
};

}  // namespace tallivar
