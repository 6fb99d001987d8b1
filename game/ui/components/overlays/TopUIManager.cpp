/*
 * Keeps the list of open overlays and takes them through opening and closing. `OpenTop` gets a
 * record, resets the overlay's look, lists it and lets it appear. A requested close and a dropped
 * record both end in the private `Close`, which removes the entry before it closes the record, so
 * that the list is already up to date for code that this triggers.
 */
#include "game/ui/components/overlays/TopUIManager.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/Canvas.h"
#include "game/presentation/clips/AnimationController.h"

namespace tallivar {
namespace {

// Shows an overlay in its normal state, which is the first frame of its closing clip. Its last clip may have left it in another state, and
// the overlay may now be opened without a clip.
void BringToRest(KeshView& overlay) {
    if (!overlay.IsCreateComplete()) return;
    if (Group* group = overlay.GetComponent<Group>()) group->SetAlpha(1);

    constexpr int closingClip = 1;
    AnimationController* clips = overlay.GetComponent<AnimationController>();
    if (!clips || !clips->HasClip(closingClip)) return;
    ClipPlayer& player = clips->Anim();
    // Applies the first frame at once: without `Sample`, the clip would be stopped before it had
    // set anything.
    player.Play(player.AddClip(clips->clips[closingClip]).Name(), ClipPlayMode::StopAll);
    player.Sample();
    player.Stop();
}

}  // namespace

REGISTER(TopUILayer);

void TopUILayer::Init() {
    if (!GetObject().Parent()) Scenes::Keep(GetObject());
    Canvas& canvas = GetObject().GetOrAdd<Canvas>();
    canvas.SetOrder(Canvas::overlayOrder);
    canvas.SetHits(true);
    manager = std::make_unique<TopUIManager>(GetObject());
}

void TopUIManager::OpenTop(std::shared_ptr<KeshView> overlay, std::shared_ptr<BaseUIMotion> motion, UIParam param) {
    if (!overlay) return;
    const std::shared_ptr<View> record = GetOrCreateView(overlay);
    record->SetMotion(std::move(motion));
    BringToRest(*overlay);
    // An overlay has one entry at most, because `Close` removes just one. It must be listed before
    // it appears, so that `OnViewDropped` can find it if that fails.
    if (!IsOpened(overlay)) opened_.push_back({record, overlay});
    AppearView(*record, std::move(param));
}

void TopUIManager::Close(const KeshScreen* overlay, bool useEffect) {
    if (IsOpened(overlay)) Close(Find(overlay), useEffect);
}

void TopUIManager::Close(std::vector<Opened>::const_iterator entry, bool useEffect) {
    // A copy, because erasing invalidates `entry`. It also keeps the record and the overlay alive
    // until `onCloseUI` has been raised.
    const Opened closing = *entry;
    opened_.erase(entry);
    closing.record->Close(useEffect);
    onCloseUI.Raise(*closing.overlay);
}

void TopUIManager::OnViewDropped(View* record) {
    const auto entry = std::ranges::find(opened_, record, [](const Opened& opened) { return opened.record.get(); });
    // After an ordinary close the entry is already gone, so a later drop is not handled twice.
    if (entry == opened_.end()) return;
    Log::Warning("An overlay was lost while it was open, and counts as closed.");
    Close(entry, false);
}

bool TopUIManager::IsOpened(const KeshScreen* overlay) const { return Find(overlay) != opened_.end(); }

std::vector<TopUIManager::Opened>::const_iterator TopUIManager::Find(const KeshScreen* overlay) const {
    return std::ranges::find(opened_, overlay, [](const Opened& opened) { return opened.overlay.get(); });
}

}  // namespace tallivar
