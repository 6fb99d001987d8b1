#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/config/enums/HubKinds.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class Group;
class Label;
class Picture;
class Rect;
class SceneObject;
struct FirstTimeUnlockShowVO;

struct GeneralFunctionUnlockShowUIParam : IUIParam {
    explicit GeneralFunctionUnlockShowUIParam(GeneralFunctionUnlockType unlockType) : unlockType(unlockType) {}

    GeneralFunctionUnlockType unlockType;
};

class KeshGeneralFunctionUnlockShow final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshGeneralFunctionUnlockShow>& f);

    Ref<Label> txtFuncName;
    Ref<Picture> icon;
    Ref<Rect> unlockObjectGO;  // the icon, which grows and then flies to its menu entry
    Ref<Group> backdrop;       // fades out while the icon flies
    float showTime = 1, flyTime = 2;
};

// Presents a place that was just unlocked. Its icon grows and flies to its menu entry, which becomes visible when the window closes.
class UI_Win_GeneralFunctionUnlockShow final : public KeshExtendWindow<KeshGeneralFunctionUnlockShow>,
                                               public IUIInputControl,
                                               public UIInputPolicy {
public:
    static std::shared_ptr<UI_Win_GeneralFunctionUnlockShow> Instance();

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

    // Nothing can be clicked here. All input is handled, so that the focus doesn't reach other windows
    bool TryHandleConfirm() override { return true; }
    bool TryHandleNavigation(Vec2) override { return true; }
    bool AllowCancel() const override { return false; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosing() override;
    Routine Present(const FirstTimeUnlockShowVO* row);

    Vec2 originPos_{};
    Ref<SceneObject> entry_;
    RoutineHandle show_;
};

}  // namespace tallivar
