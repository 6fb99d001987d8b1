#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/ui/places/Rect.h"

namespace tallivar {

class Visual;

// Everything that canvases show, from back to front: The<DrawOrder>(). Drawing iterates forwards, hit tests backwards. It is rebuilt on the
// first access after a change, so it is up to date with changes made earlier in the same frame.
class DrawOrder {
public:
    // A part of the interface that a Group fades or a ClipRect crops: everything at and below that component's object. Parents come before
    // their children. The first scope, and one for each independently drawn canvas, have neither.
    struct Scope {
        int parent = 0;
        const Group* group = nullptr;
        const Rect* clip = nullptr;
        bool leavesClips = false;  // true for a separately drawn canvas: the ClipRects above it don't crop it
    };
    // Something to draw: a graphic with its rectangle, or a visual that is also used in the world, such as a figure, particles or a line.
    struct Entry {
        Graphic* graphic;
        const Visual* visual;
        Rect* rect;
        int scope;
        bool takesPointers;
    };

    // Everything to draw, from back to front, and the scopes that fade and crop it. Both lists are valid until the interface changes.
    std::span<const Entry> Entries();
    std::span<const Scope> Scopes();

    // A graphic's position in the drawing order over all canvases. Greater values are on top. -1 if the graphic isn't shown, or its canvas
    // takes no pointer input.
    int Depth(const Graphic& graphic);

    // Marks the order as outdated. Called by canvases, graphics, groups and other components on which it depends.
    static void Invalidate();
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);

private:
    // A canvas that is drawn independently of its siblings: a root canvas, or one with its own order.
    struct Layer {
        int order;
        size_t placeInScene;
    };
    // The values that an object inherits from the objects above it.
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
    std::vector<std::vector<Entry>> found_;  // found_[i] has the entries of the layer whose placeInScene is i
    std::vector<Entry> entries_;
    std::vector<Scope> scopes_;
    std::uint64_t treeVersion_ = 0;
    bool stale_ = true, rootsAreStale_ = true;
};

}  // namespace tallivar
