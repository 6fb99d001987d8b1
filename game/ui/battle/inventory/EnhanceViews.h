// The three parts of the inventory window.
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

// Shows information about the enhancement that was selected last.
class EnhanceInfoView final : public Component {
public:
    static void Describe(Fields<EnhanceInfoView>& f);

    Ref<Picture> enhanceInfoIcon;
    Ref<Label> local_Name, local_Info;
    Ref<SceneObject> local_Empty;

    // Shows information about this enhancement. With null, or without the id of a describing text, only a placeholder is shown
    void ShowEnhanceInfo(const BaseEnhanceTemplate* enhance);
    void ShowEnhanceInfo(AssetRef<Sprite> icon, std::string_view nameKey, std::string_view infoKey);
};

// Updates the buttons for enhancements below this object. The one for modules shows the last module in the hero's list, all others are
// empty.
class SeriesEnhanceView final : public Component {
public:
    // Shows the hero's enhancements, and then clicks the button for modules.
    void Refresh(const EnhanceManager& enhancements, EnhanceInfoView& infoView);
};

// Shows the enhancements that need no slot on pages of buttons, with a dot for each page. Needs a CustomScroll on the same object.
class ExtraEnhanceView final : public Component {
public:
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;
    static void Describe(Fields<ExtraEnhanceView>& f);

    Ref<UIListComponent> pages, dots;
    Colour defaultColor = Colour::FromBytes(0, 20, 41), selectColor = Colour::FromBytes(54, 227, 237);

    void Refresh(const EnhanceManager& enhancements, EnhanceInfoView& infoView);
    // Add or remove an enhancement. Modules are ignored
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
