#include "game/ui/hub/wardrobe/UI_Win_CustomRole.h"

#include "engine/animation/figures/Puppet.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/assets/Template.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/FigureImage.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/character/looks/CustomSkinManager.h"
#include "game/common/SceneObjects.h"
#include "game/config/settings/HubSettings.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"
#include "game/ui/hub/wardrobe/CustomRoleSeeker.h"

namespace tallivar {
namespace {

// The settings for displaying a part, or null if there are none. Such a part is displayed as it is.
const CustomPartData* PresentationOf(std::string_view part) {
    const std::vector<CustomPartData>& parts = CustomSkinSetting::instance()->partList;
    const auto found = std::ranges::find(parts, part, &CustomPartData::partName);
    return found == parts.end() ? nullptr : &*found;
}

}  // namespace

class KeshCustomRoleParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshCustomRoleParam>& f) {
        f.Base<KeshWindowParam>();
        f("listPart", &KeshCustomRoleParam::listPart);
        f("listSkin", &KeshCustomRoleParam::listSkin);
        f("rawImage_Seeker", &KeshCustomRoleParam::rawImage_Seeker);
        f("seekerPrefab", &KeshCustomRoleParam::seekerPrefab);
        f("button_Confirm", &KeshCustomRoleParam::button_Confirm);
        f("button_Close", &KeshCustomRoleParam::button_Close);
    }

    Ref<UIListComponent> listPart, listSkin;
    Ref<Picture> rawImage_Seeker;
    AssetRef<Template> seekerPrefab;
    Ref<Button> button_Confirm, button_Close;

    Ref<CustomRoleSeeker> currentSeeker;

    // Shows the middle of the camera's picture, which is as wide as the screen.
    void OnLate() override {
        if (!currentSeeker) return;
        const Vec2 screen = The<Screen>().Size(), size = rawImage_Seeker->GetRect().Size();
        const float half = std::min(size.x / size.y * screen.y / screen.x, 1.f) / 2;
        rawImage_Seeker->window = {{0.5f - half, 0}, {0.5f + half, 1}};
        rawImage_Seeker->SetTexture(currentSeeker->RenderTexture());
    }
};
REGISTER(KeshCustomRoleParam);

// Changes the clothes of a preview figure part by part. The result isn't saved.
class UI_Win_CustomRole final : public HubWindow<KeshCustomRoleParam> {
public:
    static std::shared_ptr<UI_Win_CustomRole> Instance() { return Visitor::Logic()->Singleton<UI_Win_CustomRole>("UI_Win_CustomRole"); }

private:
    CustomSkinManager& Preview() const { return *Parts().currentSeeker->currentManager; }

    void OnInitialize() override {
        Bind(Parts().button_Confirm, [this] { Preview().OptimizeSkin(); });
        Bind(Parts().button_Close, [this] { CloseSelf(); });
    }

    void OnShowing(const UIParam&) override {
        constexpr Vec3 farAway(10000);
        if (!Parts().currentSeeker) Parts().currentSeeker = Parts().seekerPrefab->Copy(nullptr).Need<CustomRoleSeeker>();
        Parts().currentSeeker->GetObject().SetPosition(farAway);
        SelectPart(0);
    }

    void OnClosed() override {
        Parts().rawImage_Seeker->SetTexture(nullptr);
        if (Parts().currentSeeker) tallivar::Destroy(Parts().currentSeeker->GetObject());
    }

    void SelectPart(int selected) {
        CustomSkinManager& preview = Preview();
        preview.SetSkin();
        const std::vector<CustomSkinManager::Part>& parts = preview.SkinCacha();
        Parts().listPart->Rebuild(static_cast<int>(parts.size()), [&](int index, SceneObject& item) {
            SetText(item.NeedInChildren<Label>(Inactive::Too), parts[index].name);
            BindChoice(item, index == selected, [this, index] { SelectPart(index); });
        });
        if (parts.empty()) return Parts().listSkin->Clear();

        const CustomSkinManager::Part& part = parts[selected];
        const CustomPartData* presentation = PresentationOf(part.name);
        if (presentation) Parts().currentSeeker->LookAt(presentation->targetPos);
        Parts().listSkin->Rebuild(static_cast<int>(part.skins.size()), [&](int index, SceneObject& item) {
            const std::string& skin = part.skins[index]->name;
            ShowSkin(item.NeedInChildren<FigureImage>(Inactive::Too), skin, presentation);
            BindChoice(item, preview.CurrentSkinDic().at(part.name) == skin, [this, selected, name = part.name, skin] {
                Preview().SetTargetPartSkin(name, skin);
                SelectPart(selected);
            });
        });
    }

    void ShowSkin(FigureImage& icon, const std::string& skin, const CustomPartData* presentation) const {
        icon.skeleton = Preview().Need<Puppet>().skeleton;
        icon.initialSkin = skin;
        icon.Initialise();
        icon.GetObject().SetLocalScale(Vec3(presentation ? presentation->iconScale : Vec2(1), 1));
        icon.GetRect().SetAnchoredPosition(presentation ? presentation->partIconPos : Vec2());
    }

    void BindChoice(SceneObject& item, bool isChosen, std::function<void()> choose) {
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

// A view with a button that opens this window. Going back leads to the menu. Nothing in the game shows it.
class UI_View_Game final : public KeshView {
public:
    static std::shared_ptr<UI_View_Game> Instance() { return Visitor::Logic()->Singleton<UI_View_Game>("GameView"); }

    void OnBack() override { Visitor::Level()->BackToMenu(); }

private:
    void OnInitialize() override { Ref(GetComponent<Button>("TopRight/Button-Back"))->clicked.Add(&OpenCustomRoleWindow); }
};
REGISTER_SCREEN(UI_View_Game);

}  // namespace tallivar
