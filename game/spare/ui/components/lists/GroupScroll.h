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

// Scrolls a group until the chosen child is at the start of the view, and not in its middle, despite the name. A child is chosen by its
// button, by code, or because it is the nearest when the finger is lifted. This component belongs inside the scroll view, on the group's
// object or above it.
class GroupScrollOnCenter final : public Component {
public:
    using ChildChooseHandler = std::function<bool(const SceneObject& child, std::string_view key)>;

    float speed = 20;  // in a frame of t seconds, the group covers speed * t of the remaining distance
    int fontSize = 40;
    std::function<void()> changeAction;  // called when a child is chosen
    std::function<void()> moveChange;    // called after each movement; by default, labels are drawn as on a drum

    // Replaces all click listeners of the children's buttons by one that chooses the child, and chooses the first child.
    void ScrollInit(const std::function<void()>& extraClickAction = {});
    void ButtonChooseSelf(int index);
    void ButtonChooseSelf(const SceneObject& child);
    // Chooses the first child that the handler accepts, or without a handler the one with this name. If there is none, chooses the first
    // child.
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

// Disables graphics below this object while they are scrolled completely out of view.
class GroupScrollShowHelper final : public Component {
public:
    enum class ShowType { None, Horizontal, Vertical };

    ShowType type = ShowType::None;   // None: the direction of the Row or Column on this object
    bool dependCanvasCenter = false;  // whether graphics must be outside the canvas to be disabled, instead of outside the scroll view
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
