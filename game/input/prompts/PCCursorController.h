#pragma once

#include "engine/app/Snapshot.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class Sprite;

// How the mouse's pointer looks.
struct PCCursorSettings : AssetSingleton<PCCursorSettings> {
    static void Describe(Fields<PCCursorSettings>& f);

    // Pixels along the longer side of its picture on a screen of this size.
    float SizeOn(Vec2Int screen) const;

    bool enable = true;
    bool autoHideWhenIdle = true;
    float idleHideDelay = 3;

    int baseCursorSize = 48;
    float cursorScale = 1;
    bool scaleWithResolution = true;
    Vec2Int referenceResolution{2560, 1440};

    // Hot spots count in the drawing's units, from its upper left corner
    AssetRef<Sprite> normalCursor, pressedCursor;
    Vec2 normalHotspot, pressedHotspot;
};

// Gives the mouse the game's own pointer, which folds while the left button is down and hides when the mouse lies idle.
// It does nothing on phones, and elsewhere until a mouse is heard of.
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
