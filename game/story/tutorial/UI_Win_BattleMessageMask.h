#pragma once

#include <functional>
#include <vector>

#include "engine/render/Area.h"
#include "engine/ui/pointers/Hits.h"
#include "game/story/windows/StoryWindow.h"

namespace tallivar {

class Button;
class Picture;
class Rect;

struct BattleMessageMaskUIParam : IUIParam {
    std::function<void()> onClick;                     // a click that hits neither the message nor a hole
    std::function<void()> onConfirm;                   // the same for the confirm key
    std::function<void(std::vector<Area>&)> getHoles;  // appends rectangles on the screen
    float featherPixels = 0;
    bool allowHolePassThrough = false;
};

// Draws the mask and a frame around each hole, and lets pointers through the holes if `allowHolePassThrough` is set.
class KeshBattleMessageMaskParam : public KeshWindowParam, public HitFilter {
public:
    static constexpr int MaxHoles = 8;

    static void Describe(Fields<KeshBattleMessageMaskParam>& f);

    Ref<Picture> maskImage;
    Ref<Button> clickButton;
    Ref<Rect> holeFrame;  // copied for each hole
    Ref<Rect> hand;

    BattleMessageMaskUIParam shown;

    void UpdateHoles();
    bool CatchesAt(Vec2 screenPoint) const override;
    void OnLate() override { UpdateHoles(); }

private:
    std::vector<Area> holes_;
    std::vector<Ref<Rect>> frames_;
};

// Darkens the screen except for what a tutorial step explains, and pauses the run.
class UI_Win_BattleMessageMask final : public StoryWindow<UI_Win_BattleMessageMask, KeshBattleMessageMaskParam> {
public:
    // Opens the mask, or changes the one that is open.
    static void StartupOrRefreshMask(BattleMessageMaskUIParam mask);

    int SortOrder() const override { return 200; }
    bool TryHandleConfirm() override;
    bool TryHandleNavigation(Vec2) override { return true; }
    bool AllowCancel() const override { return false; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosing() override { Parts().shown = wanted_ = {}; }

    BattleMessageMaskUIParam wanted_;
};

}  // namespace tallivar
