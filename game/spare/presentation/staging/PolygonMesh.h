#pragma once

#include <memory>
#include <vector>

#include "engine/render/MeshVisual.h"

namespace tallivar {

// A flat band along an arc in the xy plane of its object, such as the curved edge of a room. The object is halfway along the arc. The band
// is rebuilt in every frame.
class PolygonMesh : public MeshVisual {
public:
    enum class DrawMode { Simple, Tiled };

    PolygonMesh() { turned = Turned::AsPlaced; }

    // The picture on the mesh, which is a band along an arc. It is stretched over the whole band or repeated at its own size. Without a
    // picture the band has a single colour
    AssetRef<Sprite> picture;
    DrawMode drawMode = DrawMode::Simple;
    Colour color;

    // The width of the band, and the length of its middle line
    float width = 10, length = 15;
    // The number of segments is `count` or, with `useSpace`, the one for which their length is closest to `spaceLength`
    bool useSpace = false;
    int count = 10;
    float spaceLength = 0.5f;
    // The centre of the arc along which the band is bent. If null, it is `width` / 2 below this object. The band's inner edge is then a
    // single point, which makes the band a fan.
    Ref<SceneObject> centerPoint;

    // The centre in the world, and in the object's space
    Vec2 CenterPos() const;
    Vec2 CenterTransPos() const;
    float CenterRadius() const;
    // Returns the angle in degrees that a piece of this length on the band's middle line covers, as seen from the centre of the arc.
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
