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

// One reward with its icon, and its amount if there is more than one.
class ComGeneralRewardSlot final : public Component {
public:
    static void Describe(Fields<ComGeneralRewardSlot>& f);

    Ref<Picture> icon;
    Ref<Label> txtNum;
    Ref<Button> button;  // opens a window with details, if the reward's type has one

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

// Shows the rewards that the player has just received, in the square or during a run.
class UI_Win_GeneralRewardShow final : public HubWindow<KeshGeneralRewardShowParam> {
public:
    using Callback = std::function<void()>;

    static std::shared_ptr<UI_Win_GeneralRewardShow> Instance();

    // Shows these rewards in the window. If the window is already open or loading, they are added to the others. Each callback is called
    // once.
    static void Show(StuffList rewards, Callback onClose = {}, Callback onShowed = {});
    // Rewards that are added while the window is closed are shown after those of the next opening.
    void AppendRewards(const StuffList& rewards);
    const StuffList& ShowDatas() const { return showDatas_; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnClosing() override;
    void OnClosed() override;
    void OnDestroy() override;

    FocusPage Page() const override;
    bool ConfirmsEntryAtOnce() const override { return true; }
    void OnConfirm(Selectable& focus) override;
    void OnFocused(Selectable& element) override;
    void Rebuild();

    StuffList showDatas_;
    std::vector<Callback> onShowed_, onClose_;
    std::vector<Callback> onClosed_;  // callbacks for the closing motion that is running
    Ref<Selectable> lastSlot_;
};

}  // namespace tallivar
