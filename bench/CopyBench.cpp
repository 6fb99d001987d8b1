/*
 * Compares copying a detached tree of objects with building the same tree by hand. The component
 * made for it has numbers, a vector, a string and a reference, so that a copy has several kinds of
 * fields to carry over. One tree is built beforehand as the model for the copies, and the builder
 * that made it is also the other side of the comparison.
 */
#include <string>

#include "engine/core/Engine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Copy.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

struct ChainLink : Component {
    float length = 0, weight = 0;
    Vec3 hinge;
    std::string clank;
    Ref<SceneObject> first;

    // A field that is added to the struct must be listed here as well, or the fields that describe
    // it are incomplete.
    static void Describe(Fields<ChainLink>& f) {
        f("length", &ChainLink::length);
        f("weight", &ChainLink::weight);
        f("hinge", &ChainLink::hinge);
        f("clank", &ChainLink::clank);
        f("first", &ChainLink::first);
    }
};
REGISTER(ChainLink);

void AddLinks(SceneObject& object, SceneObject& root) {
    for (int i = 0; i < 2; ++i) {
        ChainLink& link = object.Add<ChainLink>();
        link.length = 2;
        link.weight = 5;
        link.hinge = {0, 1, 0};
        link.clank = "iron";
        // Each link refers to the root of its own tree, so the model holds 40 references that
        // point back into itself.
        link.first = root;
    }
}

DetachedTree MakeChain() {
    DetachedTree chain = SceneObject::MakeDetached("Chain");
    AddLinks(*chain, *chain);
    // Starts at 1 because the root is the first of the 20 objects. The other 19 all hang directly
    // from the root, so the tree is wide and not deep.
    for (int i = 1; i < 20; ++i) {
        SceneObject& part = SceneObject::Make("Part", chain.get());
        part.SetLocalPosition({i, 0, 0});
        AddLinks(part, *chain);
    }
    return chain;
}

}  // namespace

// The trees never come to life, so that neither side is padded with hooks and destruction at the end of a frame.
BENCH(Copies) {
    Engine engine;
    const DetachedTree chain = MakeChain();
    // The tree is a temporary on both sides, so letting go of it is timed along with making it.
    const auto copy = [&] { KeepResult(CopyDetached(*chain)); };
    const auto make = [] { KeepResult(MakeChain()); };
    bench.Compare("a copy of 20 objects with 40 components", copy, "making them by hand", make, 10);
}

}  // namespace tallivar
