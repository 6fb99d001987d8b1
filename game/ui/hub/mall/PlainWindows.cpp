// Two windows with only a close button. Nothing in the game opens them.
#include "engine/core/TypeName.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/SceneObjects.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class ShopInfoWindowParam final : public KeshWindowParam {
public:
    static void Describe(Fields<ShopInfoWindowParam>& f) {
        f.Base<KeshWindowParam>();
        f("closeButton", &ShopInfoWindowParam::closeButton);
    }

    Ref<Button> closeButton;
};
REGISTER(ShopInfoWindowParam);

template <class Self>
class CloseOnlyWindow : public HubWindow<ShopInfoWindowParam> {
public:
    static std::shared_ptr<Self> Instance() { return Visitor::Logic()->Singleton<Self>(NameOf<Self>()); }

private:
    void OnInitialize() override {
        Bind(Parts().closeButton, [this] { CloseSelf(); });
    }

    FocusPage Page() const override {
        FocusPage page;
        page.entry = Parts().closeButton.Get();
        page.Add(page.entry, {});
        return page;
    }
};

class UI_Win_IAPShop final : public CloseOnlyWindow<UI_Win_IAPShop> {};
REGISTER_SCREEN(UI_Win_IAPShop);

class UI_ShopInfoWindow final : public CloseOnlyWindow<UI_ShopInfoWindow> {};
REGISTER_SCREEN(UI_ShopInfoWindow);

}  // namespace tallivar
