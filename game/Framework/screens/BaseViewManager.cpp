/*
 * Maps each screen to one `View` record, found by the screen's address. Events of the record lead
 * back here: showing and closing go to the subclass's hooks, and a drop removes the record first.
 * Destroying a screen therefore goes through its record and leaves the list to `Forget`.
 */
#include "game/Framework/screens/BaseViewManager.h"

#include "game/Framework/boot/GameCenter.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"

namespace tallivar {

BaseViewManager::BaseViewManager(Ref<SceneObject> container) : container_(container) {
    if (GameCenter* centre = Visitor::GameCenter()) centre->AddListener(LOW_MEMORY, this, &BaseViewManager::CleanCache);
}

void BaseViewManager::CleanView(const KeshScreen* screen) {
    if (const std::shared_ptr<View> record = FindView(screen)) record->Destroy();
}

void BaseViewManager::CleanCache() {
    // The copy keeps the loop valid and the records alive when a destroyed one is removed from the
    // list by `Forget`.
    for (const std::shared_ptr<View>& record : std::vector(records_)) {
        // A record waiting for its template isn't open yet, but a show is pending, so it stays.
        if (!record->IsOpen() && !record->IsWaitingForTemplate()) record->Destroy();
    }
}

std::shared_ptr<View> BaseViewManager::FindView(const KeshScreen* screen) const {
    const auto found = std::ranges::find(records_, screen, [](const auto& record) { return record->UI().get(); });
    return found == records_.end() ? nullptr : *found;
}

std::shared_ptr<View> BaseViewManager::GetOrCreateView(const std::shared_ptr<KeshScreen>& screen) {
    if (std::shared_ptr<View> known = FindView(screen.get())) return known;

    // This reference points into the vector, so nothing before the return may add or remove
    // records.
    const std::shared_ptr<View>& record = records_.emplace_back(std::make_shared<View>(screen));
    record->SetContainer(container_);
    record->AddListener(View::SHOW, this, &BaseViewManager::OnViewShow);
    record->AddListener(View::CLOSE, this, &BaseViewManager::OnViewClose);
    record->AddListener(View::DROPPED, this, &BaseViewManager::Forget);
    return record;
}

void BaseViewManager::AppearView(View& record, UIParam param) {
    record.Show(std::move(param), [this](KeshScreen& screen) { onOpenUI.Raise(screen); });
}

void BaseViewManager::Forget(View* record) {
    std::erase(records_, record->shared_from_this());
    OnViewDropped(record);
}

}  // namespace tallivar
