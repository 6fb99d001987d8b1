/*
 * Moves a hover between items by direction. Enabled items register with the control, whose Move
 * asks the hovered item for its neighbour and passes it to SetHover. The neighbour is either named
 * or found among the enabled items of the same group. The control must exist before an item is
 * enabled, because items use its instance unchecked.
 */
#include "game/ui/focus/KeshNavigation.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

constexpr float cosineOfNavigationCone = 0.707f;

}  // namespace

// ---- Items

KeshNavigationItem* KeshNavigationItem::GetNeighbour(KeshDirection direction) const {
    const auto namedOrFound = [this](const Ref<KeshNavigationItem>& named, Constraint along, Vec3 way) {
        // A named neighbour wins even if the constraint excludes its axis or its group differs. If
        // it is inactive, the search takes over, except with Explicit, which never searches.
        if (named && named->IsActiveAndEnabled()) return named.Get();
        return constraint == Constraint::None || constraint == along ? Search(way) : nullptr;
    };
    switch (direction) {
        case KeshDirection::left: return namedOrFound(left, Constraint::Horizontal, {-1, 0, 0});
        case KeshDirection::right: return namedOrFound(right, Constraint::Horizontal, {1, 0, 0});
        case KeshDirection::up: return namedOrFound(up, Constraint::Vertical, {0, 1, 0});
        case KeshDirection::down: return namedOrFound(down, Constraint::Vertical, {0, -1, 0});
        default: return nullptr;
    }
}

// Distances across the direction count twice as much as those along it.
KeshNavigationItem* KeshNavigationItem::Search(Vec3 localDirection) const {
    const Vec3 weights = localDirection.x != 0 ? Vec3(1, 2, 1) : Vec3(2, 1, 1);
    KeshNavigationItem* best = nullptr;
    float bestScore = std::numeric_limits<float>::max();
    for (KeshNavigationItem* other : KeshNavigationControl::Instance()->enabledItems_) {
        if (other == this || other->group != group || other->constraint == Constraint::Explicit) continue;
        // Turns the offset into this item's own axes, so that directions follow its rotation.
        const Vec3 way = glm::inverse(GetObject().Rotation()) * (other->GetObject().Position() - GetObject().Position());
        // To the right, an item at (30, 0) scores 900 and one at (20, 15) scores 400 + 900 = 1300,
        // so the first wins although the second is nearer.
        const float score = SquaredLength(way * weights);
        if (glm::dot(localDirection, Normalised(way)) < cosineOfNavigationCone || score > bestScore) continue;
        best = other;
        bestScore = score;
    }
    return best;
}

void KeshNavigationItem::HoverThis() { KeshNavigationControl::Instance()->SetHover(this); }

bool KeshNavigationItem::IsHover() const { return KeshNavigationControl::Instance()->CurrentHoverItem() == this; }

void KeshNavigationItem::OnEnabled() { KeshNavigationControl::Instance()->enabledItems_.push_back(this); }

void KeshNavigationItem::OnDisabled() {
    KeshNavigationControl& control = *KeshNavigationControl::Instance();
    std::erase(control.enabledItems_, this);
    if (!IsHover()) return;
    // Emptied directly, because CleanHover would call the handlers of the item that is being
    // disabled.
    control.hovered_ = nullptr;
    control.OnNavigationChanged.Raise();
}

void KeshNavigationItem::Describe(Fields<KeshNavigationItem>& f) {
    f("constraint", &KeshNavigationItem::constraint);
    f("group", &KeshNavigationItem::group);
    f("left", &KeshNavigationItem::left);
    f("right", &KeshNavigationItem::right);
    f("up", &KeshNavigationItem::up);
    f("down", &KeshNavigationItem::down);
}
REGISTER(KeshNavigationItem);

void BaseNavItem::OnEnabled() {
    KeshNavigationItem::OnEnabled();
    if (isStarted) UpdateHover();
}
REGISTER(BaseNavItem);

// ---- Hover

void KeshNavigationControl::SetHover(KeshNavigationItem* item) {
    // A null item is ignored, so a move without a neighbour keeps the current hover.
    if (!item || item == CurrentHoverItem()) return;
    CleanHover();
    hovered_ = item;
    HoverItemChanged(item);
}

void KeshNavigationControl::CleanHover() { HoverItemChanged(std::exchange(hovered_, nullptr)); }

void KeshNavigationControl::Move(KeshDirection direction) {
    if (hovered_) SetHover(hovered_->GetNeighbour(direction));
}

void KeshNavigationControl::Move(bool left, bool right, bool up, bool down) {
    // One call makes at most one step. Horizontal goes before vertical, left before right and up
    // before down.
    if (left || right) return Move(left ? KeshDirection::left : KeshDirection::right);
    if (up || down) Move(up ? KeshDirection::up : KeshDirection::down);
}

void KeshNavigationControl::HoverItemChanged(const Ref<KeshNavigationItem>& item) {
    if (item) item->OnNavigationChanged.Raise();
    // Tested again, because listeners have run since the first test.
    if (item) item->OnHoverChangedHandle(true);
    OnNavigationChanged.Raise();
}

}  // namespace tallivar
