#pragma once

#include <functional>

#include "engine/core/scene/Component.h"

namespace tallivar {

class Group;

// Fades an object in and out with its `Group` component, which sets the opacity of everything below it. Activates the object before and
// deactivates it afterwards. During a fade the group doesn't block pointers. A new fade discards the callback of the current one.
class GraphicFade : public Component {
public:
    using Callback = std::function<void()>;

    float closeA = 0, openA = 1;
    float openTime = 0, closeTime = 0;
    // Whether the group blocks pointers once it is open. With `isIgnoreRaycast` this is never changed.
    bool isRaycast = false;
    bool isIgnoreRaycast = false;
    // By default the group on the same object.
    Ref<Group> group;

    // Fade in from `closeA`, from a given alpha, from the current alpha, or show at once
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
