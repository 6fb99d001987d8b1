// Base classes for components that follow a UIController.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/SceneObject.h"
#include "game/ui/components/pages/UIController.h"

namespace tallivar {

// Makes a part of a template depend on the selected page of a UIController. `ShowPage` may be called repeatedly for the same page, and
// before any other hook.
class PageBinding : public Component {
public:
    // The controller whose selected page is shown, by default the nearest one at or above this object. If there are several, set the right
    // one explicitly.
    Ref<UIController> controller;

    // Shows the selected page of this binding's own controller, no matter which controller calls it.
    void ControllerSync() { Sync(Arrival::Changed); }

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<PageBinding>& f);

protected:
    enum class Arrival { Enabled, Changed };

    virtual void ShowPage(std::string_view pageName, Arrival arrival) = 0;
    UIController* FindController();
    void Listen();

    // Returns the first entry of a list that applies to this page, or null.
    template <class Entry>
    static const Entry* EntryFor(const std::vector<Entry>& entries, std::string_view pageName) {
        const auto found = std::ranges::find(entries, pageName, &Entry::pageName);
        return found == entries.end() ? nullptr : &*found;
    }

private:
    void Sync(Arrival arrival);

    Ref<UIController> heard_;
};

enum class PageApplyMode { SetImmediately, LerpOverTime };
ENUM_NAMES(PageApplyMode, SetImmediately, LerpOverTime);
enum class PageEase { Linear, EaseIn, EaseOut, EaseInOut };
ENUM_NAMES(PageEase, Linear, EaseIn, EaseOut, EaseInOut);

// A page binding that can change gradually when another page is selected. When enabled it shows the selected page at once.
class GlidingPageBinding : public PageBinding {
public:
    PageApplyMode mode = PageApplyMode::SetImmediately;
    float lerpDuration = 0.2f;
    bool useUnscaledTime = true;
    PageEase ease = PageEase::EaseOut;

    void OnEnabled() override;
    void OnFrame() override;
    static void Describe(Fields<GlidingPageBinding>& f);

protected:
    // Starts the transition. The subclass must have stored its start and end values.
    void Glide(Arrival arrival);
    void StopGliding() { WantHook(Hook::Frame, false); }
    virtual void ShowShare(float share) = 0;

private:
    float elapsed_ = 0;
};

}  // namespace tallivar
