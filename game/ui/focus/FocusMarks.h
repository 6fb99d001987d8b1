// Marks stand beside a selectable and tell the focus how to treat it. They count while they are enabled.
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

// The plain mark, which says only whether frame and hand may show the focus here. It is the one that code adds to every element.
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

// The element never takes the focus.
class IgnoreForm : public ActionBaseForm {
    FocusMark Mark() const override { return FocusMark::Ignored; }
};

// An entry that only the ScrollRectForm around it walks to.
class ScrollActionForm : public ActionBaseForm {
    FocusMark Mark() const override { return FocusMark::ScrollItem; }
};

// With "isDepth" a mark shuts out everything that is drawn before its element. So that element must be the first of its screen.
class FloorForm : public ActionBaseForm {
public:
    static void Describe(Fields<FloorForm>& f);

    bool isDepth = true;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    virtual std::vector<FloorForm*>& Peers() const = 0;
};

// The button that cancel presses; of several, the one on top. It never takes the focus.
class Action2Form : public FloorForm {
    FocusMark Mark() const override { return FocusMark::Cancel; }
    std::vector<FloorForm*>& Peers() const override;
};

// For at most one element of a screen: it can be reached from any direction, and every direction leads back to where one came from.
class DefaultActionsForm : public FloorForm {
    FocusMark Mark() const override { return FocusMark::Default; }
    std::vector<FloorForm*>& Peers() const override;
};

// A panel that takes the directions with which the focus can do nothing, one every so often. It needs a graphic, but no selectable.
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

// All marks that count now: The<FocusMarks>().
class FocusMarks {
public:
    bool Has(const Selectable& element, FocusMark mark) const { return (BitsOf(element) & Bit(mark)) != 0; }
    bool IsIgnored(const Selectable& element) const { return (BitsOf(element) & ignoringBits) != 0; }
    bool MayTakeFocus(const Selectable& element) const { return (BitsOf(element) & (ignoringBits | Bit(FocusMark::Cancel))) == 0; }

    // The depth below which nothing takes the focus, and the button that cancel would press.
    struct Floor {
        std::optional<int> depth;
        Selectable* cancelTarget = nullptr;
    };
    Floor GetFloor() const;
    // The topmost, unless a default mark lies above it.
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

    // By the id of the element's object, so that a mark may be there before its selectable is.
    std::unordered_map<ObjectId, std::uint8_t> bits_;
    std::vector<FloorForm*> cancelForms_, defaultForms_;
    std::vector<MoveForm*> moveForms_;
};

}  // namespace tallivar
