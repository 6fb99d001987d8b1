#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class Label;
class Picture;
class Selectable;
class UIListComponent;

// One reward: its icon, and its count from 2 on.
class ComGeneralRewardSlot final : public Component {
public:
    static void Describe(Fields<ComGeneralRewardSlot>& f);

    Ref<Picture> icon;
    Ref<Label> txtNum;
    Ref<Button> button;  // opens the detail window, for the kinds that have one

    void Refresh(std::shared_ptr<IStuffData> stuff);
    bool HasDetail() const;

    void OnCreated() override;

private:
    std::shared_ptr<IStuffData> stuff_;
};

class KeshGeneralRewardShowParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshGeneralRewardShowParam>& f);

    Ref<UIListComponent> listShow;
    Ref<Button> blackBackGround, btnClose;
    Ref<Label> txtHeadline;
};

// Shows what the player has just been given, on the square or in a run.
class UI_Win_GeneralRewardShow final : public HubWindow<KeshGeneralRewardShowParam> {
public:
    using Callback = std::function<void()>;

    static std::shared_ptr<UI_Win_GeneralRewardShow> Instance();

    // If it is open or loading, the rewards join the others. Each callback runs once.
    static void Show(StuffList rewards, Callback onClose = {}, Callback onShowed = {});
    // What is appended while it is closed follows the next opening's own rewards.
    void AppendRewards(const StuffList& rewards);
    const StuffList& ShowDatas() const { return showDatas_; }

    bool TryHandleConfirm() override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnClosing() override;
    void OnClosed() override;
    void OnDestroy() override;

    FocusPage Page() const override;
    void OnFocused(Selectable& element) override;
    void Rebuild();

    StuffList showDatas_;
    std::vector<Callback> onShowed_, onClose_;
    std::vector<Callback> onClosed_;  // of the opening whose closing motion is running
    Ref<Selectable> lastSlot_;
};

}  // namespace tallivar
