/*
 * Owns the health bars and draws them in one pass. `ShowHP` adds or refreshes a bar, `OnLate`
 * advances the bars and drops those that have ended, and `Paint` projects the rest onto the
 * screen. The list must stay sorted by character id, because `ShowHP` and `Find` use binary
 * search.
 */
#include "game/battle/feedback/bars/HPShowManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {

void HPShowManager::Describe(Fields<HPShowManager>& f) {
    f.Base<EffectShowManagerBase>();
    f("normal", &HPShowManager::normal);
    f("elite", &HPShowManager::elite);
}
REGISTER(HPShowManager);

void HPShowManager::OnCreated() { EffectLayer().Add<RecordPainter>(std::bind_front(&HPShowManager::Paint, Ref(this))); }

void HPShowManager::ShowHP(CharacterTotalController* character, const BeHurtInfo* hit) {
    if (!character || !character->status || character->status->IsBoss()) return;

    auto form = std::ranges::lower_bound(showList_, character->Id(), {}, &HPShowForm::characterId);
    // Inserting at the lower bound keeps the order. The new entry has no id until `Show` sets it,
    // so `Show` must follow before the next search.
    if (form == showList_.end() || form->characterId != character->Id()) form = showList_.emplace(form);
    form->Show(*character, hit, *TallivarGameConfigSetting::instance());
}

const HPShowForm* HPShowManager::Find(const CharacterTotalController* character) const {
    if (!character) return nullptr;
    const auto form = std::ranges::lower_bound(showList_, character->Id(), {}, &HPShowForm::characterId);
    // Compares the character as well as the id, so an entry whose character is gone doesn't match.
    return form != showList_.end() && form->showTotal == character ? &*form : nullptr;
}

void HPShowManager::OnLate() {
    if (showList_.empty()) return;
    const TallivarGameConfigSetting& setting = *TallivarGameConfigSetting::instance();
    // `Update` is called once per bar, which matters because it advances timers. Erasing keeps the
    // remaining bars sorted.
    std::erase_if(showList_, [&, seconds = Time::Delta()](HPShowForm& form) { return !form.Update(seconds, setting); });
}

void HPShowManager::Paint(Painter& painter, const RecordPainter::Projection& projection) const {
    placed_.clear();
    for (const HPShowForm& form : showList_) {
        const auto place = form.alpha > 0 ? projection.PlaceOf(form.worldPos, elite.size.x) : std::nullopt;
        if (place) placed_.push_back({place->nearness, place->point, &form});
    }
    // False sorts before true, so elites come last and are painted on top. The address breaks ties
    // in list order, so bars at equal nearness don't swap places between frames.
    std::ranges::sort(placed_, {}, [](const Placed& each) { return std::tuple(each.form->isElite, each.nearness, each.form); });
    for (const auto& [nearness, centre, form] : placed_) {
        const float opacity = form->isElite ? 1 : projection.AlphaBesideHero(centre);
        if (opacity > 0) form->Paint(painter, centre, form->isElite ? elite : normal, opacity);
    }
}

}  // namespace tallivar
