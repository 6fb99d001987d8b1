#pragma once

#include <memory>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/Framework/screens/BaseViewManager.h"

namespace tallivar {

// Shows overlays above all views and windows. Each is independent: there is no stack, no dimming and no resuming. They are drawn in the
// order in which they were first shown. `onOpenUI` is raised after showing, `onCloseUI` at the end of `Close`, even if a motion is still
// running.
class TopUIManager : public BaseViewManager {
public:
    explicit TopUIManager(Ref<SceneObject> container) : BaseViewManager(container) {}

    // Opens an overlay. If it is already open, it is shown again with the new motion and parameter. If its template can't be loaded, the
    // overlay is closed.
    void OpenTop(std::shared_ptr<KeshView> overlay, std::shared_ptr<BaseUIMotion> motion = nullptr, UIParam param = nullptr);
    // Closes an overlay. Does nothing if it isn't open.
    void Close(const KeshScreen* overlay, bool useEffect = true);
    void Close(const std::shared_ptr<KeshView>& overlay, bool useEffect = true) { Close(overlay.get(), useEffect); }

    // Whether an overlay is open. This is the case from `OpenTop` until `Close`, including the time in which the template is loaded.
    bool IsOpened(const KeshScreen* overlay) const;
    bool IsOpened(const std::shared_ptr<KeshView>& overlay) const { return IsOpened(overlay.get()); }

private:
    // An open overlay with the manager's record of it. The overlay is stored too, because a record that is dropped has already released its
    // screen.
    struct Opened {
        std::shared_ptr<View> record;
        std::shared_ptr<KeshScreen> overlay;
    };

    void OnViewDropped(View* record) override;
    void Close(std::vector<Opened>::const_iterator entry, bool useEffect);
    std::vector<Opened>::const_iterator Find(const KeshScreen* overlay) const;

    std::vector<Opened> opened_;
};

// The canvas of the overlays. It is created on first use and kept when scenes change: TopUILayer::instance()->manager->OpenTop(...).
class TopUILayer : public SceneSingleton<TopUILayer> {
public:
    std::unique_ptr<TopUIManager> manager;

    void Init() override;
};

}  // namespace tallivar
