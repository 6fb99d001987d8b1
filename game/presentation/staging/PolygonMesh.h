#pragma once

#include <memory>
#include <vector>

#include "engine/render/MeshVisual.h"

namespace tallivar {

// A flat band bent along an arc, in the xy plane of its object: the curved edge of a room. The arc runs through the object, as far to
// one side as to the other. It is built anew in every frame.
class PolygonMesh : public MeshVisual {
public:
    enum class DrawMode { Simple, Tiled };

    PolygonMesh() { turned = Turned::AsPlaced; }

    // Stretched over the band once, or repeated at its own size. Without a picture the band is plain
    AssetRef<Sprite> picture;
    DrawMode drawMode = DrawMode::Simple;
    Colour color;

    // Across the band, and along its middle
    float width = 10, length = 15;
    // It has `count` segments or, with `useSpace`, as many of `spaceLength` as come nearest to its length
    bool useSpace = false;
    int count = 10;
    float spaceLength = 0.5f;
    // Without one the centre lies on the band's inner edge, which makes it a fan.
    Ref<SceneObject> centerPoint;

    // The centre in the world, and in the object's space
    Vec2 CenterPos() const;
    Vec2 CenterTransPos() const;
    float CenterRadius() const;
    // The degrees that so much of the middle line spans.
    float CenterAngle(float arcLength) const;

    void Refresh();
    // In the object's space: an outer and an inner point for each point of the middle line.
    const std::vector<Vec3>& Vertices() const { return vertices_; }

    void OnStarted() override { Refresh(); }
    void OnFrame() override { Refresh(); }
    static void Describe(Fields<PolygonMesh>& f);

private:
    void PlaceVertices(int segments, float arcLength);
    void WriteQuads(int segments, float arcLength);
    Vertex VertexAt(Vec2 onBand, Vec2 onPicture) const;

    std::shared_ptr<Mesh> band_ = std::make_shared<Mesh>();
    std::vector<Vec3> vertices_;
};

}  // namespace tallivar
