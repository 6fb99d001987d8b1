#pragma once

#include "engine/app/Snapshot.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class Sprite;

// Settings for the mouse pointer's appearance.
struct PCCursorSettings : AssetSingleton<PCCursorSettings> {
    static void Describe(Fields<PCCursorSettings>& f);

    // Returns how long the longer side of the pointer's picture is, in pixels, on a screen of this size.
    float SizeOn(Vec2Int screen) const;

    bool enable = true;
    bool autoHideWhenIdle = true;
    float idleHideDelay = 3;

    int baseCursorSize = 48;
    float cursorScale = 1;
    bool scaleWithResolution = true;
    Vec2Int referenceResolution{2560, 1440};

    // The pointer's pictures, and the point in each that clicks. It is given in the drawing's units, from the upper left corner
    AssetRef<Sprite> normalCursor, pressedCursor;
    Vec2 normalHotspot, pressedHotspot;
};

// Shows the game's own mouse pointer, with another picture while the left button is down, and hides it when the mouse isn't used. Does
// nothing on phones, or before a mouse has been used.
class PCCursorController : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    struct Look {
        Snapshot picture;
        Vec2Int hotSpot;
    };

    static Look Scaled(const AssetRef<Sprite>& drawing, Vec2 hotSpot, float size);
    void Wake();

    Look normal_, pressed_;
    float size_ = 0;
    const Look* shown_ = nullptr;
    double lastActivity_ = 0;
};

}  // namespace tallivar
