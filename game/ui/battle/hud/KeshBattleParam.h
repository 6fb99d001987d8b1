#pragma once

#include "game/ui/battle/controls/KeshControllerParam.h"

namespace tallivar {

class Button;
class ComMainAttribute;
class DamageDetailUI;
class HAtkButton;
class ImportentTargetUI;
class ListBattleBuff;
class ListBattleModule;
class RoleInfoShow;
class SceneObject;
class UIActivePropList;
class UITargetingInstructions;

// The parts of a battle view that are used by the run, by cutscenes and by the view itself. All other parts update themselves.
class KeshBattleParam : public KeshControllerParam {
public:
    static void Describe(Fields<KeshBattleParam>& f);

    Ref<RoleInfoShow> roleInfo;
    Ref<ImportentTargetUI> timeUI;
    Ref<UITargetingInstructions> targetInstruUI;
    Ref<SceneObject> switchTrans;  // covers the screen while the room changes
    Ref<DamageDetailUI> damageDetailUI;
    Ref<HAtkButton> hatkBtn;
    Ref<UIActivePropList> activeProps;
    Ref<ListBattleModule> listBattleModule;
    Ref<ListBattleBuff> listBattleBuff;
    Ref<ComMainAttribute> comMainAttribute;
    Ref<SceneObject> expBar;
    Ref<Button> pauseButton, roleInfoButton;
    bool offersStatus = true;  // whether the status window can be opened, from this view and from the shop
};

// A view for fighting, used in runs and in the tutorial.
class IBattleView {
public:
    // The parts of the view, or null while its template is loading.
    virtual KeshBattleParam* BattleViewParam() const = 0;

protected:
    ~IBattleView() = default;
};

// The parts of the current view, or null if it isn't a battle view.
KeshBattleParam* CurrentBattleViewParam();

}  // namespace tallivar
