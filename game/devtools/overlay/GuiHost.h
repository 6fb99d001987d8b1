#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"
#include "engine/render/materials/Texture.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

class Painter;

// A developers' panel. While it is enabled, `OnGUI` is called every frame, and builds its windows with Dear ImGui.
class GuiPanel : public Component {
public:
    virtual void OnGUI() = 0;

    // Hooks of the engine. A subclass that overrides one of these must also call the one of this class
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// Runs Dear ImGui for all panels, on a canvas above everything else. It is created with the first panel. It passes on the engine's mouse
// and touch input, and receives the pointer wherever there is a window.
class GuiHost : public Graphic {
public:
    ~GuiHost() override;

    void OnCreated() override;
    void OnLate() override;
    void Paint(Painter& painter) override;
    bool IsSolidAt(Vec2 point) const override;

private:
    void LoadFont();
    static void FeedInput();

    std::shared_ptr<const Texture> font_;
};

}  // namespace tallivar
