#pragma once

#include <functional>

#include "engine/core/scene/Component.h"

namespace tallivar {

class Group;

// Fades its object's group in and out, and switches the object on before and off after. While it fades, pointers go through.
// A new fade drops the callback of the one under way.
class GraphicFade : public Component {
public:
    using Callback = std::function<void()>;

    float closeA = 0, openA = 1;
    float openTime = 0, closeTime = 0;
    // Whether the group catches pointers once it is open; or that is left alone.
    bool isRaycast = false;
    bool isIgnoreRaycast = false;
    // The one beside it, unless another is named.
    Ref<Group> group;

    // From closed, from any alpha, from where it stands, at once
    void OpenFade(Callback opened = {}) { OpenFadeWithFrom(closeA, std::move(opened)); }
    void OpenFadeWithFrom(float from, Callback opened = {});
    void OpenFadeWithOutCloseA(Callback opened = {});
    void OpenNoFade();

    void CloseFade(Callback closed = {});
    void CloseNoFade();

    static void Describe(Fields<GraphicFade>& f);

private:
    Group& GetGroup();
    void SetBlocks(bool blocks);
    void FadeTo(float alpha, float seconds, void (GraphicFade::*complete)());
    void JumpTo(float alpha);
    void OpenComplete();
    void CloseComplete();
    void EndFade();
    void OpenByName() { OpenFade(); }
    void CloseByName() { CloseFade(); }

    Callback currentAction_;
};

}  // namespace tallivar
