#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/render/Vertex.h"

namespace tallivar {

class FigureFollower;
class Mesh;
class MeshVisual;
class Puppet;
class Skeleton;

// A figure that stands in the world: a point drawn at (x, y) is x right and y above its object, in the object's own plane.
//
// It is drawn by the FigureParts among its children. Without any it is drawn by a MeshVisual on its own object, which follows that object's
// rotation. Switching the figure off only stops the engine from driving it: the last mesh stays on the screen, and other code may call
// Update and MakeMesh instead.
class WorldFigure : public Component {
public:
    WorldFigure();

    virtual Puppet& GetPuppet() = 0;

    // One mesh for the whole figure; its visuals show ranges of it. Listeners may change the finished quads.
    virtual void MakeMesh();
    std::shared_ptr<const Mesh> GetMesh() const { return mesh_; }
    std::span<const Ref<MeshVisual>> Visuals();
    Event<std::span<Quad>> onMeshMade;

    // Off, it keeps time out of sight, but makes no meshes.
    bool meshesUnseen = true;
    bool IsSeen() const;

    // Followers come and go by themselves.
    void AddFollower(FigureFollower& follower);
    void RemoveFollower(FigureFollower& follower);

    // The engine's call, once a frame after the late hooks.
    virtual void ShowFrame();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<WorldFigure>& f);

protected:
    void MoveFollowers();
    void MirrorParts(float sign);

private:
    void FindVisuals();
    void ShareOut(const Skeleton& skeleton);

    std::shared_ptr<Mesh> mesh_;
    std::vector<Ref<MeshVisual>> visuals_;
    Ref<const Skeleton> sharedOutFor_;
    std::vector<Ref<FigureFollower>> followers_;
};

}  // namespace tallivar
