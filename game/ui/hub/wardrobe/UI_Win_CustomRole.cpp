#include "engine/animation/figures/Skeleton.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/character/looks/CustomSkinManager.h"
#include "game/common/SceneObjects.h"
#include "game/ui/battle/cards/windows/FocusPage.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/HubWindow.h"
#include "game/ui/hub/menu/MenuNeeds.h"

namespace tallivar {

class KeshCustomRoleParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshCustomRoleParam>& f) {
        f.Base<KeshWindowParam>();
        f("listPart", &KeshCustomRoleParam::listPart);
        f("listSkin", &KeshCustomRoleParam::listSkin);
        f("preview", &KeshCustomRoleParam::preview);
        f("button_Confirm", &KeshCustomRoleParam::button_Confirm);
        f("button_Close", &KeshCustomRoleParam::button_Close);
    }

    Ref<UIListComponent> listPart, listSkin;
    Ref<CustomSkinManager> preview;
    Ref<Button> button_Confirm, button_Close;
};
REGISTER(KeshCustomRoleParam);

// Dresses a preview figure part by part. Nothing stores the result.
class UI_Win_CustomRole final : public HubWindow<KeshCustomRoleParam> {
public:
    static std::shared_ptr<UI_Win_CustomRole> Instance() { return Visitor::Logic()->Singleton<UI_Win_CustomRole>("UI_Win_CustomRole"); }

private:
    void OnInitialize() override {
        Bind(Parts().button_Confirm, [this] { Parts().preview->OptimizeSkin(); });
        Bind(Parts().button_Close, [this] { CloseSelf(); });
    }

    void OnShowing(const UIParam&) override { SelectPart(0); }

    void SelectPart(int selected) {
        CustomSkinManager& preview = *Parts().preview;
        preview.SetSkin();
        const std::vector<CustomSkinManager::Part>& parts = preview.SkinCacha();
        Parts().listPart->Rebuild(static_cast<int>(parts.size()), [&](int index, SceneObject& item) {
            FillChoice(item, parts[index].name, index == selected, [this, index] { SelectPart(index); });
        });
        if (parts.empty()) return Parts().listSkin->Clear();

        const CustomSkinManager::Part& part = parts[selected];
        Parts().listSkin->Rebuild(static_cast<int>(part.skins.size()), [&](int index, SceneObject& item) {
            const std::string& skin = part.skins[index]->name;
            FillChoice(item, skin, preview.CurrentSkinDic().at(part.name) == skin, [this, selected, name = part.name, skin] {
                Parts().preview->SetTargetPartSkin(name, skin);
                SelectPart(selected);
            });
        });
    }

    void FillChoice(SceneObject& item, std::string_view name, bool isChosen, std::function<void()> choose) {
        SetText(item.NeedInChildren<Label>(Inactive::Too), name);
        item.Need<Button>().SetLook(isChosen ? "brass" : "slate");
        Bind(item.Need<Button>(), std::move(choose));
    }

    FocusPage Page() const override {
        const std::vector<Selectable*> parts = ButtonsOf(*Parts().listPart), skins = ButtonsOf(*Parts().listSkin);
        Selectable* const confirm = Parts().button_Confirm.Get();
        FocusPage page;
        page.entry = parts.empty() ? confirm : parts.front();
        page.AddColumn(parts, {.down = confirm, .right = skins.empty() ? nullptr : skins.front()});
        page.AddColumn(skins, {.down = confirm, .left = page.entry});
        page.Add(confirm, {.up = page.entry});
        return page;
    }
};
REGISTER_SCREEN(UI_Win_CustomRole);

void OpenCustomRoleWindow() { OpenDealt(UI_Win_CustomRole::Instance()); }

// A view whose only button leads to that window. Nothing in the game shows it.
class UI_View_Game final : public KeshView {
public:
    static std::shared_ptr<UI_View_Game> Instance() { return Visitor::Logic()->Singleton<UI_View_Game>("GameView"); }

private:
    void OnInitialize() override { Ref(GetComponent<Button>("TopRight/Button-Back"))->clicked.Add(&OpenCustomRoleWindow); }
};
REGISTER_SCREEN(UI_View_Game);

}  // namespace tallivar
