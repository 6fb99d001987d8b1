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
    std::function<void()> onClick;                     // called by a click that hits neither the message nor a hole
    std::function<void()> onConfirm;                   // called by the confirm key
    std::function<void(std::vector<Area>&)> getHoles;  // appends the rectangles on the screen that stay bright
    float featherPixels = 0;
    bool allowHolePassThrough = false;
};

// Draws a dark layer over the screen, with holes for what a step explains and a frame around each. If `allowHolePassThrough` is set,
// pointers reach what is in the holes.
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
