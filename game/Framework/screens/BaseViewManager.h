#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/screens/View.h"

namespace tallivar {

// Keeps a record for each screen that it has put on one layer of the interface, for as long as that screen lives. When memory runs low
// it destroys the hidden ones.
class BaseViewManager : public EventDispatcher {
public:
    // Told when a screen has begun to show and when it has begun to close: neither waits for the motion. A screen that closes itself
    // while it opens is told closed before opened.
    Event<KeshScreen&> onOpenUI;
    Event<KeshScreen&> onCloseUI;

    // Destroys the screen, if it has a record here.
    void CleanView(const KeshScreen* screen);
    // Destroys all that are neither shown nor about to be.
    void CleanCache();

protected:
    explicit BaseViewManager(Ref<SceneObject> container);

    std::shared_ptr<View> FindView(const KeshScreen* screen) const;
    std::shared_ptr<View> GetOrCreateView(const std::shared_ptr<KeshScreen>& screen);

    // Shows a record's screen as soon as its template is there, and then raises `onOpenUI`.
    void AppearView(View& record, UIParam param);

    // What a manager hears of its records
    virtual void OnViewShow(View* record) {}
    virtual void OnViewClose(View* record) {}
    virtual void OnViewDropped(View* record) {}

private:
    void Forget(View* record);

    Ref<SceneObject> container_;
    std::vector<std::shared_ptr<View>> records_;
};

}  // namespace tallivar
