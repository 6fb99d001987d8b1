/*
 * Runs the life of a story box: opening activates the object, starts the typing and plays clip 0,
 * and closing plays clip 1 and deactivates the object when that clip ends. `isClosing_` links
 * these steps, since it tells the end of one clip from the end of the other and lets a box be
 * reopened halfway. `OnLate` types the text, and hanging boxes also place themselves there.
 */
#include "game/story/talks/boxes/StoryBox.h"

#include <cmath>

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/places/Layout.h"
#include "engine/ui/places/LayoutElement.h"
#include "engine/ui/places/Rect.h"
#include "game/common/ScreenPoints.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void StoryBox::Describe(Fields<StoryBox>& f) {
    f("txt_Context", &StoryBox::txt_Context);
    f("animController", &StoryBox::animController);
    f("tips", &StoryBox::tips);
    f("charShowInterval", &StoryBox::charShowInterval);
    f("widestLine", &StoryBox::widestLine);
}
REGISTER(StoryBox);

bool StoryBox::IsShown() const { return GetObject().IsActiveSelf(); }

void StoryBox::OnCreated() {
    animController->onPlayOver.Add(this, [this] {
        // The event doesn't say which clip ended. After the opening clip the flag is false and the
        // box stays.
        if (isClosing_) CloseAtOnce();
    });
}

void StoryBox::OpenBox(std::string_view text) {
    const ClipState* closing = isClosing_ ? animController->CurrentState() : nullptr;
    // The share of the box that is still open. If 0.1 of 0.4 seconds of closing have passed, it is
    // 0.75, and the opening clip starts at 75 percent. It has to be read before `Play` changes the
    // current state.
    const float openShare = closing ? 1 - closing->Time() / closing->Length() : 0;
    isClosing_ = false;
    GetObject().SetActive(true);
    SetContext(text);

    animController->Play(0);
    if (ClipState* opening = animController->CurrentState()) opening->SetTime(openShare * opening->Length());
    animController->Anim().Sample();
}

void StoryBox::SetContext(std::string_view text) {
    typewriter_.Begin(txt_Context, text, charShowInterval);
    // Rounded up, so that the label is never narrower than its measured text.
    if (widestLine > 0) txt_Context->Need<LayoutElement>().SetPreferred({std::ceil(txt_Context->PreferredSize(widestLine).x), -1});
    if (tips) tips->SetActive(false);
}

void StoryBox::CloseBox() {
    // An inactive box isn't marked as closing, and a second call doesn't restart the closing clip.
    if (!GetObject().IsActive() || std::exchange(isClosing_, true)) return;
    animController->Play(1);
}

void StoryBox::CloseAtOnce() { GetObject().SetActive(false); }

void StoryBox::SetCanvasSort(int order) { GetObject().GetOrAdd<Canvas>().SetOrder(order); }

void StoryBox::OnLate() {
    typewriter_.Advance(Time::Delta());
    // The call is virtual, so a box with several lines shows the tip only when all of them are
    // complete.
    if (tips) tips->SetActive(ShowComplete());
}

void StoryBox::OnDisabled() {
    // Also covers a box that is hidden during its closing clip. With the flag still set, the next
    // opening would start partway.
    isClosing_ = false;
    if (Canvas* canvas = Get<Canvas>()) canvas->SetOrder(std::nullopt);
}

void HangingBox::Describe(Fields<HangingBox>& f) {
    f.Base<StoryBox>();
    f("txt_Name", &HangingBox::txt_Name);
    f("nameTab", &HangingBox::nameTab);
    f("tail", &HangingBox::tail);
}

void HangingBox::SetName(std::string_view name, Colour colour) {
    if (!nameTab) return;
    nameTab->GetObject().SetActive(!name.empty());
    nameTab->SetColour(colour);
    SetText(txt_Name, name);
}

void HangingBox::UpdatePos(Vec3 worldPoint, float lift) {
    constexpr float tailMargin = 36;
    Rect& box = Need<Rect>();
    // Without a main camera or a matching point in the parent, the box stays where it is.
    const std::optional<Vec2> point = Camera::Main() ? box.ParentRect()->FromScreen(WorldToScreenPos(worldPoint)) : std::nullopt;
    if (!point) return;

    // The text may have changed in this frame, and the size below must already fit it.
    Layout::UpdateNow();
    const Vec2 half = box.Size() / 2.f;
    // This is the middle of the box. With a height of 80, a tail of 20 and a lift of 130 it is 40
    // + 130 + 20 = 190 above the point.
    const Vec2 wanted = *point + Vec2(0, half.y + lift + (tail ? tail->Height() : 0));
    const Area room = box.ParentRect()->Box();
    const Vec2 middle = glm::clamp(wanted, room.min + half, room.max - half);
    box.SetAnchoredPosition(middle);
    // When the box is pushed in from an edge, the tail moves the other way to keep pointing at the
    // speaker, but stays off the corners. A box 200 wide has a reach of 64, so a push of 30 moves
    // the tail by 30 and one of 90 by 64. Under a width of 72 the tail stays in the middle.
    const float reach = std::max(half.x - tailMargin, 0.f);
    if (tail) tail->SetAnchoredPosition({Clamp(wanted.x - middle.x, -reach, reach), tail->AnchoredPosition().y});
}

}  // namespace tallivar
