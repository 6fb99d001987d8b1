#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/ui/places/Rect.h"

namespace tallivar {

class Visual;

// Everything that canvases show, from back to front: The<DrawOrder>(). Drawing walks it forwards, hit tests backwards.
// It is made anew at the first question after a change, so it knows what was shown or reordered earlier in the same call.
class DrawOrder {
public:
    // A stretch of the tree under one more group or clip. Scopes come after their parents; the first has neither.
    struct Scope {
        int parent = 0;
        const Group* group = nullptr;
        const Rect* clip = nullptr;
        bool leavesClips = false;
    };
    // A graphic with its rectangle, or else something made for the world: a figure, particles, a line.
    struct Entry {
        Graphic* graphic;
        const Visual* visual;
        Rect* rect;
        int scope;
        bool takesPointers;
    };

    // Both hold until the interface is changed.
    std::span<const Entry> Entries();
    std::span<const Scope> Scopes();

    // One count over all canvases; greater is on top. -1 for what isn't shown, or lies on a canvas that takes no pointers.
    int Depth(const Graphic& graphic);

    // For the components that it is made from.
    static void Invalidate();
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);

private:
    // A root canvas, or one with an order of its own.
    struct Layer {
        int order;
        size_t placeInScene;
    };
    // What an object takes over from those above it.
    struct Around {
        size_t layer;
        int scope;
        bool takesPointers;
    };

    void Renew();
    void FindRoots();
    void ListAll();
    void OpenLayer(const Canvas& canvas, int scope, bool takesPointers);
    void List(const SceneObject& object, Around around);
    void ListVisuals(const SceneObject& object, Around around);

    std::vector<Canvas*> canvases_, roots_;
    std::vector<Layer> layers_;
    std::vector<std::vector<Entry>> found_;  // for each layer, by its place in the scene
    std::vector<Entry> entries_;
    std::vector<Scope> scopes_;
    std::uint64_t treeVersion_ = 0;
    bool stale_ = true, rootsAreStale_ = true;
};

}  // namespace tallivar
