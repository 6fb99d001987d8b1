/*
 * Derives a rectangle's size and its object's position from anchors, pivot, position and size
 * delta. Changes that can affect the size go through Renew, which passes them on to child
 * rectangles, the layout and the size listeners, while a mere move is only noted in the object.
 * Layouts write with Drive, which doesn't mark the driven rectangle again. The measurements
 * convert between the rectangle's own coordinates, those of other rectangles and the screen.
 */
#include "engine/ui/places/Rect.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Layout.h"

namespace tallivar {
namespace {

// Starts with the first corner instead of an empty box, which would draw the origin into the
// result.
template <class Convert>
Area BoxAround(const std::array<Vec3, 4>& corners, Convert convert) {
    const Vec2 first = convert(corners[0]);
    Area box{first, first};
    for (const Vec3& corner : std::span(corners).subspan(1)) {
        const Vec2 point = convert(corner);
        box = box.Joined({point, point});
    }
    return box;
}

Anchors AnchorsOf(const Rect& rect) { return {rect.AnchorMin(), rect.AnchorMax()}; }

// The object's own scale and rotation, as two-dimensional values for clips and tweens.
Vec2 FlatScale(const Rect& rect) { return rect.GetObject().LocalScale(); }
void SetFlatScale(Rect& rect, Vec2 scale) { rect.GetObject().SetLocalScale({scale, rect.GetObject().LocalScale().z}); }

float FlatTurn(const Rect& rect) { return rect.GetObject().LocalAngles().z; }
void SetFlatTurn(Rect& rect, float turn) {
    const Vec3 angles = rect.GetObject().LocalAngles();
    if (angles.z != turn) rect.GetObject().SetLocalAngles({angles.x, angles.y, turn});
}

}  // namespace

// ---- Changing values

void Rect::SetAnchors(Vec2 min, Vec2 max) {
    if (min == anchorMin_ && max == anchorMax_) return;
    anchorMin_ = min;
    anchorMax_ = max;
    Renew();
}

// Named anchors bring a matching pivot: (0, 1) for both corners gives the pivot (0, 1), and a full
// stretch gives (0.5, 0.5). A pivot that was set explicitly stays, whether it was set before or
// after the anchors.
void Rect::TakeAnchors(const Anchors& anchors) {
    if (anchors.named && !pivotIsChosen_) pivot_ = (anchors.min + anchors.max) * 0.5f;
    SetAnchors(anchors.min, anchors.max);
}

void Rect::SetPivot(Vec2 pivot) {
    // Noted even if the value is the same, so that later named anchors don't replace it.
    pivotIsChosen_ = true;
    if (std::exchange(pivot_, pivot) == pivot) return;
    GetObject().NoteMoved();
    // The size is unchanged, so Renew isn't needed. But Drive calculates positions with the pivot,
    // so a layout has to run again.
    if (IsCreated()) Layout::MarkDirty(*this);
}

void Rect::SetAnchoredPosition(Vec2 position) {
    if (std::exchange(position_, position) != position) GetObject().NoteMoved();
}

void Rect::SetSizeDelta(Vec2 sizeDelta) {
    if (std::exchange(sizeDelta_, sizeDelta) != sizeDelta) Renew();
}

void Rect::SetSize(Axis axis, float size) {
    Vec2 sizeDelta = sizeDelta_;
    // In a parent 400 wide, with anchors from 0 to 1, a size of 300 becomes a delta of -100. The
    // size still follows the parent afterwards.
    sizeDelta[axis] = size - AnchorSpan()[axis];
    SetSizeDelta(sizeDelta);
}

void Rect::SetOffsets(Vec2 min, Vec2 max) {
    // The offsets are the distances of the corners from their anchors. 10 and -20 with a pivot of
    // 0.5 give a size delta of -30 and a position of -5.
    SetAnchoredPosition(min + (max - min) * pivot_);
    SetSizeDelta(max - min);
}

void Rect::Stretch() {
    // Written directly rather than with the setters, so that children and listeners are updated
    // once, with the final values.
    anchorMin_ = position_ = sizeDelta_ = Vec2(0);
    anchorMax_ = Vec2(1);
    Renew();
}

// Changes only the size and keeps the anchors. For content that is fitted while it is measured.
void Rect::Drive(Axis axis, float size) {
    const float sizeDelta = size - AnchorSpan()[axis];
    if (std::exchange(sizeDelta_[axis], sizeDelta) != sizeDelta) Renew(true);
}

// The distance is measured from the parent's left or upper edge.
void Rect::Drive(Axis axis, float size, float fromEdge) {
    // With both anchors in one point the span is 0, so the size delta is the size itself.
    anchorMin_ = anchorMax_ = {0, 1};
    sizeDelta_[axis] = size;
    // y points up, so distances from the top become negative: 30 from the edge, with a size of 20
    // and a pivot of 0.5, gives -40.
    position_[axis] = axis == Horizontal ? fromEdge + size * pivot_.x : -fromEdge - size * (1 - pivot_.y);
    Renew(true);
}

void Rect::Renew(bool byLayout) {
    SceneObject& object = GetObject();
    // Noted before the comparison, because new anchors can move the object without changing its
    // size.
    object.NoteMoved();
    const Vec2 size = sizeDelta_ + AnchorSpan();
    // The new size must be stored before the loop, because the children calculate theirs from it.
    // If it is the same, nothing below can change and the recursion ends.
    if (std::exchange(size_, size) == size) return;

    // By index, here and below, because listeners may add children and components.
    for (int i = 0; i < object.ChildCount(); ++i) {
        if (Rect* child = Of(&object.ChildAt(i))) child->Renew();
    }
    if (!IsCreated()) return;
    if (!byLayout) Layout::MarkDirty(*this);
    for (size_t i = 0; i < object.Components().size(); ++i) {
        Component& component = *object.Components()[i];
        auto* listener = component.IsCreated() ? dynamic_cast<SizeListener*>(&component) : nullptr;
        if (listener) Guarded("OnResized", [&] { listener->OnResized(); });
    }
}

// ---- Measurements

Vec2 Rect::AnchorSpan() const {
    const Rect* parent = ParentRect();
    // Without a parent rectangle the span is 0, and the size delta alone determines the size.
    return parent ? parent->size_ * (anchorMax_ - anchorMin_) : Vec2(0);
}

Area Rect::BoxIn(const Rect& other) const {
    // A shortcut for a child that is only moved, such as a list's content. It avoids the rounding of the conversion to the screen.
    const SceneObject& object = GetObject();
    if (ParentRect() == &other && object.LocalScale() == Vec3(1) && object.LocalRotation() == Quat()) {
        const Vec2 origin = KeptPosition();
        return {Box().min + origin, Box().max + origin};
    }
    return BoxAround(WorldCorners(), [&](Vec3 corner) { return other.FromScreen(corner).value_or(Vec2(0)); });
}

Area Rect::ScreenBox() const {
    return BoxAround(WorldCorners(), [](Vec3 corner) { return Vec2(corner); });
}

// In the order lower left, upper left, upper right, lower right.
std::array<Vec3, 4> Rect::WorldCorners() const {
    const Area box = Box();
    const auto corner = [&](float x, float y) { return GetObject().ToWorld({x, y, 0}); };
    return {corner(box.min.x, box.min.y), corner(box.min.x, box.max.y), corner(box.max.x, box.max.y), corner(box.max.x, box.min.y)};
}

// Only the two-dimensional part is inverted, so that rectangles that are tilted about x, or have no depth, can still be hit.
std::optional<Vec2> Rect::FromScreen(Vec2 point) const {
    const Mat4& matrix = GetObject().Matrix();
    const Vec2 right = matrix[0], up = matrix[1], offset = point - Vec2(matrix[3]);
    const float determinant = right.x * up.y - right.y * up.x;
    // The rectangle is seen from its edge or scaled to nothing, so no single point in it matches.
    if (std::abs(determinant) < 1e-6f) return std::nullopt;
    // Solves offset = right * x + up * y. With right (2, 0), up (0, 2) and an offset of (10, 6),
    // the result is (20, 12) / 4 = (5, 3).
    return Vec2(offset.x * up.y - offset.y * up.x, right.x * offset.y - right.y * offset.x) / determinant;
}

bool Rect::ContainsScreenPoint(Vec2 point) const {
    const std::optional<Vec2> local = FromScreen(point);
    return local && Box().Contains(*local);
}

// ---- The object's position

void Rect::OnAttached() {
    // Read before this rectangle becomes the position's keeper, so that the object's earlier
    // position is taken over.
    const Vec3 local = GetObject().LocalPosition();
    position_ = local;
    z_ = local.z;
    GetObject().SetPositionKeeper(this);
    for (SceneObject* child : GetObject().Children()) {
        // Until now these children had no parent rectangle, so their anchors had no span.
        if (Rect* rect = Of(child)) rect->Renew();
    }
    if (Rect* parent = ParentRect()) parent->OnChildrenChanged();
}

Vec3 Rect::KeptPosition() const {
    const Rect* parent = ParentRect();
    // The anchor point, measured from the parent's pivot. In a parent 400 wide with a centred
    // pivot, an anchor at 0 is at -200, and a position of 30 gives -170.
    const Vec2 anchor = parent ? parent->size_ * (anchorMin_ + (anchorMax_ - anchorMin_) * pivot_ - parent->pivot_) : Vec2(0);
    return {anchor + position_, z_};
}

void Rect::OnPositionWritten(Vec3 local) {
    // Adds the difference, so that KeptPosition then returns the written value while the anchors
    // stay as they are.
    position_ += Vec2(local - KeptPosition());
    z_ = local.z;
    GetObject().NoteMoved();
}

void Rect::OnChildrenChanged() {
    if (beside.layout) Layout::MarkDirty(*this);
}

void Rect::Describe(Fields<Rect>& f) {
    f("anchor", AnchorsOf, &Rect::TakeAnchors);
    f("pivot", &Rect::Pivot, &Rect::SetPivot);
    f("position", &Rect::AnchoredPosition, &Rect::SetAnchoredPosition);
    // This is the size delta: for stretched anchors, the difference from the anchors' span rather
    // than the size.
    f("size", &Rect::SizeDelta, &Rect::SetSizeDelta);
    f("scale", FlatScale, SetFlatScale);
    f("turn", FlatTurn, SetFlatTurn);
}
REGISTER(Rect);

void RectComponent::AskForLayout() const {
    if (Rect* rect = IsCreated() ? Rect::Of(&GetObject()) : nullptr) Layout::MarkDirty(*rect);
}

}  // namespace tallivar
