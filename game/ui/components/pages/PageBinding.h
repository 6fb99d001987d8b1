// What all that follow a UIController share.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/SceneObject.h"
#include "game/ui/components/pages/UIController.h"

namespace tallivar {

// Makes something in a template depend on the selected page. It may be asked to show the same page many times, also before any of its
// hooks has run.
class PageBinding : public Component {
public:
    // If none is named, the nearest at or above it. Where there are several, each binding names its own.
    Ref<UIController> controller;

    // Shows the page that its own controller has selected, whichever controller asks.
    void ControllerSync() { Sync(Arrival::Changed); }

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<PageBinding>& f);

protected:
    enum class Arrival { Enabled, Changed };

    virtual void ShowPage(std::string_view pageName, Arrival arrival) = 0;
    UIController* FindController();
    void Listen();

    // The first of the entries for a page, or null.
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

// A binding that can take its time to reach a new page. When it is enabled it is there at once.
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
    // Sets out; the subclass has noted from where to where.
    void Glide(Arrival arrival);
    void StopGliding() { WantHook(Hook::Frame, false); }
    virtual void ShowShare(float share) = 0;

private:
    float elapsed_ = 0;
};

}  // namespace tallivar
