/*
 * Gives the mouse pointer one of two pictures, scaled to the screen, and hides it once the mouse
 * has been idle too long. OnFrame rebuilds both pictures when the wanted size changes, then notes
 * activity, and last tells MousePointer what differs from before. These steps share shown_: null
 * means that no current picture has been handed over, which forces a new picture and also counts
 * as activity.
 */
#include "game/input/prompts/PCCursorController.h"

#include "engine/app/MousePointer.h"
#include "engine/core/Screen.h"
#include "engine/core/System.h"
#include "engine/core/time/Time.h"
#include "engine/input/Devices.h"
#include "engine/render/Sprite.h"
#include "game/common/Phone.h"

namespace tallivar {
namespace {

// Keeps the size above zero when a setting is zero or negative: 48 with both factors at this limit
// gives 0.48, which Scaled turns into one pixel.
constexpr float leastScale = 0.1f;

bool IsMouseBusy(const Devices& devices) {
    return devices.MouseDelta() != Vec2(0) || devices.Wheel() != Vec2(0) || devices.AnyMouseButtonWentDown();
}

}  // namespace

// The tighter side of the screen decides. With the default settings, 1920x1080 gives 0.75 on both
// sides and so 36 pixels, while 3440x1440 gives 1.34 and 1 and so 48.
float PCCursorSettings::SizeOn(Vec2Int screen) const {
    const Vec2 share = Vec2(screen) / Vec2(glm::max(referenceResolution, 1));
    const float forScreen = scaleWithResolution ? std::max(std::min(share.x, share.y), leastScale) : 1;
    const int baseSize = baseCursorSize >= 1 ? baseCursorSize : PCCursorSettings().baseCursorSize;
    return static_cast<float>(baseSize) * std::max(cursorScale, leastScale) * forScreen;
}

void PCCursorSettings::Describe(Fields<PCCursorSettings>& f) {
    f("enable", &PCCursorSettings::enable);
    f("autoHideWhenIdle", &PCCursorSettings::autoHideWhenIdle);
    f("idleHideDelay", &PCCursorSettings::idleHideDelay);
    f("baseCursorSize", &PCCursorSettings::baseCursorSize);
    f("cursorScale", &PCCursorSettings::cursorScale);
    f("scaleWithResolution", &PCCursorSettings::scaleWithResolution);
    f("referenceResolution", &PCCursorSettings::referenceResolution);
    f("normalCursor", &PCCursorSettings::normalCursor);
    f("normalHotspot", &PCCursorSettings::normalHotspot);
    f("pressedCursor", &PCCursorSettings::pressedCursor);
    f("pressedHotspot", &PCCursorSettings::pressedHotspot);
}
REGISTER(PCCursorSettings);

void PCCursorController::OnEnabled() {
    The<System>().onFocus.Add(this, &PCCursorController::Wake);
    Wake();
}

void PCCursorController::OnDisabled() {
    The<System>().onFocus.Remove(this, &PCCursorController::Wake);
    // If no picture was handed over, the pointer is left alone. Otherwise it may be hidden at this
    // moment and must be made visible again.
    if (!std::exchange(shown_, nullptr)) return;
    The<MousePointer>().SetPicture({}, {});
    The<MousePointer>().SetVisible(true);
}

void PCCursorController::Wake() { lastActivity_ = Time::UnscaledNow(); }

void PCCursorController::OnFrame() {
    const Devices& devices = The<Devices>();
    const PCCursorSettings* settings = !isPhone && devices.HasMouse() ? PCCursorSettings::instance() : nullptr;
    if (!settings || !settings->enable) return;

    if (const float size = settings->SizeOn(The<Screen>().Size()); std::exchange(size_, size) != size) {
        normal_ = Scaled(settings->normalCursor, settings->normalHotspot, size);
        pressed_ = Scaled(settings->pressedCursor, settings->pressedHotspot, size);
        // Both looks are overwritten in place, so their addresses stay the same and the comparison
        // below would miss the new pictures.
        shown_ = nullptr;
    }
    if (!shown_ || IsMouseBusy(devices)) Wake();

    MousePointer& pointer = The<MousePointer>();
    const Look* wanted = devices.Held(MouseControl::LeftButton) && settings->pressedCursor ? &pressed_ : &normal_;
    if (std::exchange(shown_, wanted) != wanted) pointer.SetPicture(wanted->picture, wanted->hotSpot);
    const bool visible = !settings->autoHideWhenIdle || Time::UnscaledNow() - lastActivity_ <= std::max(settings->idleHideDelay, 0.f);
    if (pointer.Visible() != visible) pointer.SetVisible(visible);
}

PCCursorController::Look PCCursorController::Scaled(const AssetRef<Sprite>& drawing, Vec2 hotSpot, float size) {
    if (!drawing) return {};
    const Vec2 drawn = drawing->Size();
    const Vec2Int pixels = glm::max(Vec2Int(glm::roundEven(drawn * size / std::max(drawn.x, drawn.y))), 1);
    // The hot spot is scaled by the rounded size: for a drawing of 64x32 and size 48, the picture
    // has 48x24 pixels and the hot spot (8, 4) moves to (6, 3).
    return {{pixels, drawing->Pixels(pixels)}, glm::round(hotSpot * Vec2(pixels) / drawn)};
}
REGISTER(PCCursorController);

}  // namespace tallivar
