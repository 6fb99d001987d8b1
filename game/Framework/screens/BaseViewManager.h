#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/screens/View.h"

namespace tallivar {

// Keeps an entry for each screen on its layer of the interface, as long as that screen exists. When memory is low, it destroys hidden
// screens.
class BaseViewManager : public EventDispatcher {
public:
    // Raised when a screen has begun to show, and when it has begun to close, without waiting for the motion. For a screen that closes
    // itself while it is opening, the closing is reported before the opening.
    Event<KeshScreen&> onOpenUI;
    Event<KeshScreen&> onCloseUI;

    // Destroys the screen if this manager has an entry for it.
    void CleanView(const KeshScreen* screen);
    // Destroys all screens that are neither shown nor about to be.
    void CleanCache();

protected:
    explicit BaseViewManager(Ref<SceneObject> container);

    std::shared_ptr<View> FindView(const KeshScreen* screen) const;
    std::shared_ptr<View> GetOrCreateView(const std::shared_ptr<KeshScreen>& screen);

    // Shows the entry's screen as soon as its template is loaded, and then raises `onOpenUI`.
    void AppearView(View& record, UIParam param);

    // Called when an entry's screen has begun to show, has begun to close, or was destroyed
    virtual void OnViewShow(View* record) {}
    virtual void OnViewClose(View* record) {}
    virtual void OnViewDropped(View* record) {}

private:
    void Forget(View* record);

    Ref<SceneObject> container_;
    std::vector<std::shared_ptr<View>> records_;
};

}  // namespace tallivar
