// Helpers for a scroll view whose content is a Row or a Column.
#pragma once

#include <functional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/ui/controls/ScrollView.h"

namespace tallivar {

class Graphic;
class LineGroup;

// Glides the group until the chosen child stands at its start. A child is chosen by its button, by code, or by being the nearest when
// a finger lets go. It stands inside the scroll view, at or above the group.
class GroupScrollOnCenter final : public Component {
public:
    using ChildChooseHandler = std::function<bool(const SceneObject& child, std::string_view key)>;

    float speed = 20;  // shares of the way a second
    int fontSize = 40;
    std::function<void()> changeAction;  // when a child is chosen
    std::function<void()> moveChange;    // after each move; without one, the labels look like a drum

    // Makes the children's buttons choose them, in place of all they did before, and chooses the first.
    void ScrollInit(const std::function<void()>& extraClickAction = {});
    void ButtonChooseSelf(int index);
    void ButtonChooseSelf(const SceneObject& child);
    // The first that the handler accepts, or that has this name; otherwise the very first.
    void ButtonChooseSelf(std::string_view key, const ChildChooseHandler& handler = {});
    int CurrentChildIndex() const { return currentChildIndex_; }
    void DefalutMoveChange();

    void OnCreated() override { Init(); }
    void OnFrame() override;
    static void Describe(Fields<GroupScrollOnCenter>& f);

private:
    void Init();
    std::span<SceneObject* const> Children() const;
    Axis Along() const;
    float WayToStart(const SceneObject& child) const;
    void MoveStart();
    void Glide();
    void AddMove() { isTracking_ = true; }
    void ScrollMoveEnd();
    void ChooseEnd() { moveChange ? moveChange() : DefalutMoveChange(); }

    Ref<LineGroup> group_;
    Ref<ScrollView> scroll_;
    Vec2 targetPos_;
    int currentChildIndex_ = -1;
    bool isTracking_ = true, isChange_ = false, isMove_ = false;
};

// Switches off the graphics below it that have been scrolled wholly out of sight, and on again when they come back.
class GroupScrollShowHelper final : public Component {
public:
    enum class ShowType { None, Horizontal, Vertical };

    ShowType type = ShowType::None;   // None: as the group beside it runs
    bool dependCanvasCenter = false;  // out of sight means off the canvas, not out of the scroll view
    std::function<void(Rect&)> showHandler, unShowHandler;

    void ScrollChangeToShow();

    void OnStarted() override;
    static void Describe(Fields<GroupScrollShowHelper>& f);

private:
    Ref<ScrollView> scroll_;
    std::vector<Graphic*> graphics_;
};
ENUM_NAMES(GroupScrollShowHelper::ShowType, None, Horizontal, Vertical);

}  // namespace tallivar
