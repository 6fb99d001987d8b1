#pragma once

#include <memory>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/Framework/screens/BaseViewManager.h"

namespace tallivar {

// Shows overlays above all views and windows, each on its own: nothing is stacked, dimmed or resumed. They lie in the order in which
// they were first shown. `onOpenUI` comes after the show, `onCloseUI` at the end of `Close`, even if a motion still plays.
class TopUIManager : public BaseViewManager {
public:
    explicit TopUIManager(Ref<SceneObject> container) : BaseViewManager(container) {}

    // An overlay that is open is shown again, with the new motion and parameter. One whose template fails is closed.
    void OpenTop(std::shared_ptr<KeshView> overlay, std::shared_ptr<BaseUIMotion> motion = nullptr, UIParam param = nullptr);
    // Does nothing for one that isn't open.
    void Close(const KeshScreen* overlay, bool useEffect = true);
    void Close(const std::shared_ptr<KeshView>& overlay, bool useEffect = true) { Close(overlay.get(), useEffect); }

    // From `OpenTop` until `Close`, also while its template loads.
    bool IsOpened(const KeshScreen* overlay) const;
    bool IsOpened(const std::shared_ptr<KeshView>& overlay) const { return IsOpened(overlay.get()); }

private:
    // A record that is dropped has let go of its screen already.
    struct Opened {
        std::shared_ptr<View> record;
        std::shared_ptr<KeshScreen> overlay;
    };

    void OnViewDropped(View* record) override;
    void Close(std::vector<Opened>::const_iterator entry, bool useEffect);
    std::vector<Opened>::const_iterator Find(const KeshScreen* overlay) const;

    std::vector<Opened> opened_;
};

// The canvas of the overlays. It is made at first use and outlives all scenes: TopUILayer::instance()->manager->OpenTop(...).
class TopUILayer : public SceneSingleton<TopUILayer> {
public:
    std::unique_ptr<TopUIManager> manager;

    void Init() override;
};

}  // namespace tallivar
