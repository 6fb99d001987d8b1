#pragma once

#include <span>
#include <vector>

#include "engine/render/effects/Line.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

class Template;

struct DrawLineVO {
    Vec3 from, to;
    Colour color;
};

// Draws straight lines, and reuses those that were removed.
class DrawLine : public BaseObject {
public:
    // A template with a Line, and the parent of its copies. Lines that are already there are used too.
    AssetRef<Template> lineInstance;
    Ref<SceneObject> parent;

    // Appearance
    AssetRef<Material> material;
    bool useWorldSpace = false;
    float thick = 0.1f;
    DrawLayer sortLayerName = DrawLayer::Stage;
    int sortOrder = 0;

    void DrawLineBy(const DrawLineVO& stroke);
    void DrawByPoints(std::span<const DrawLineVO> strokes);
    void Clean();

    static void Describe(Fields<DrawLine>& f);

protected:
    void OnAwake() override;

private:
    Line* TakeLine();

    std::vector<Ref<Line>> lines_;
};

}  // namespace tallivar
