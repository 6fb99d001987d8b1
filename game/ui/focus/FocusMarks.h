// Components on a selectable's object that tell the focus how to treat it. They apply while they are enabled.
#pragma once

#include <cstdint>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Selectable;

enum class FocusMark : std::uint8_t { None = 0, Ignored = 1, ScrollItem = 2, Cancel = 4, Default = 8 };

// Base of the components that tell the focus how to treat an element. Used alone, it only says whether the frame and the hand that show the
// focus may appear here. Code adds it to every element.
class ActionBaseForm : public Component {
public:
    static void Describe(Fields<ActionBaseForm>& f);

    bool isShow = true;
    Selectable* Select() const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    virtual FocusMark Mark() const { return FocusMark::None; }
};

// Prevents the element from taking the focus.
class IgnoreForm : public ActionBaseForm {
    FocusMark Mark() const override { return FocusMark::Ignored; }
};

// Marks an entry of a list that only the list's ScrollRectForm can select.
class ScrollActionForm : public ActionBaseForm {
    FocusMark Mark() const override { return FocusMark::ScrollItem; }
};

// Base of marks that can also keep the focus on their screen: with "isDepth", elements that are drawn before the marked one can't take the
// focus. So the marked element must be the first one of its screen.
class FloorForm : public ActionBaseForm {
public:
    static void Describe(Fields<FloorForm>& f);

    bool isDepth = true;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    virtual std::vector<FloorForm*>& Peers() const = 0;
};

// Marks the button that the cancel action clicks. If there are several, the one that is drawn above the others is used. The button never
// takes the focus.
class Action2Form : public FloorForm {
    FocusMark Mark() const override { return FocusMark::Cancel; }
    std::vector<FloorForm*>& Peers() const override;
};

// Marks at most one element of a screen. A move leads to it, whatever the direction, if no element in that direction is nearer. From there
// every move leads back to the previous element.
class DefaultActionsForm : public FloorForm {
    FocusMark Mark() const override { return FocusMark::Default; }
    std::vector<FloorForm*>& Peers() const override;
};

// A panel that receives directions for which the focus finds no element, with a minimum time between them. It needs a graphic, but no
// selectable.
class MoveForm : public Component {
public:
    static void Describe(Fields<MoveForm>& f);

    float moveCD = 0.3f;
    Event<Vec2> onMoveAction;
    void Move(Vec2 move);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    float moveCDTime_ = 0;
};

// Stores which of the components in this file are enabled on each element: The<FocusMarks>().
class FocusMarks {
public:
    bool Has(const Selectable& element, FocusMark mark) const { return (BitsOf(element) & Bit(mark)) != 0; }
    bool IsIgnored(const Selectable& element) const { return (BitsOf(element) & ignoringBits) != 0; }
    bool MayTakeFocus(const Selectable& element) const { return (BitsOf(element) & (ignoringBits | Bit(FocusMark::Cancel))) == 0; }

    // `depth` is the first position in the drawing order at which an element can take the focus. `cancelTarget` is the button that the
    // cancel action clicks.
    struct Floor {
        std::optional<int> depth;
        Selectable* cancelTarget = nullptr;
    };
    Floor GetFloor() const;
    // The panel that receives directions. If there are several, it is the one that is drawn above the others. Null if an element with a
    // DefaultActionsForm is drawn above it.
    MoveForm* CurrentMove() const;

private:
    friend ActionBaseForm;
    friend Action2Form;
    friend DefaultActionsForm;
    friend MoveForm;

    static constexpr std::uint8_t Bit(FocusMark mark) { return static_cast<std::uint8_t>(mark); }
    static constexpr int ignoringBits = static_cast<int>(FocusMark::Ignored) | static_cast<int>(FocusMark::ScrollItem);

    std::uint8_t BitsOf(const Selectable& element) const;
    std::optional<int> DepthOf(const FloorForm& form) const;
    std::optional<int> DefaultDepth() const;

    // Keys are ids of scene objects, so that a mark can be enabled before its selectable is created.
    std::unordered_map<ObjectId, std::uint8_t> bits_;
    std::vector<FloorForm*> cancelForms_, defaultForms_;
    std::vector<MoveForm*> moveForms_;
};

}  // namespace tallivar
