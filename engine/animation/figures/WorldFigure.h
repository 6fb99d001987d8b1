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

// A figure in the world. A point at (x, y) in its drawing is x to the right of its object and y above it, in the object's own plane.
//
// The FigureParts among its children draw it. Without any, a MeshVisual on its own object does, which follows that object's rotation.
// Disabling the figure only stops its updates: the last mesh stays visible, and other code may call Update and MakeMesh instead.
class WorldFigure : public Component {
public:
    WorldFigure();

    virtual Puppet& GetPuppet() = 0;

    // Builds a single mesh for the whole figure. Each of its visuals shows a part of that mesh. Listeners of onMeshMade may change the
    // finished quads.
    virtual void MakeMesh();
    std::shared_ptr<const Mesh> GetMesh() const { return mesh_; }
    std::span<const Ref<MeshVisual>> Visuals();
    Event<std::span<Quad>> onMeshMade;

    // Whether meshes are also built while no camera sees the figure. If not, only the pose is updated meanwhile.
    bool meshesUnseen = true;
    bool IsSeen() const;

    // Add or remove a component that moves with a point of the figure. FigureFollower calls them itself.
    void AddFollower(FigureFollower& follower);
    void RemoveFollower(FigureFollower& follower);

    // Builds the mesh for this frame. Called by the engine once a frame after the late hooks.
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
