/*
 * Shows icons above objects, with one borrowed form for each pair of owner and template. ShowIcon
 * looks for a held form with Find and passes it the new data. If there is none, it borrows a form
 * from the template's pool, records the loan in kept_ and starts it. EmotionAction chooses a
 * template and reaches the current manager through TallivarEffectManager. Restart ends the held
 * forms but keeps the pools for later icons.
 */
#include "game/battle/feedback/icons/IconKeepShowManager.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"
#include "game/assets/AssetPool.h"
#include "game/battle/actions/conditions/PassiveStateType.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/icons/IconKeepShowForms.h"

namespace tallivar {

void IconKeepShowSettting::Describe(Fields<IconKeepShowSettting>& f) {
    f("emotionDic", &IconKeepShowSettting::emotionDic);
    f("offset", &IconKeepShowSettting::offset);
    f("shockPrefab", &IconKeepShowSettting::shockPrefab);
    f("emotioinPrefab", &IconKeepShowSettting::emotioinPrefab);
    f("reactionPrefab", &IconKeepShowSettting::reactionPrefab);
    f("warnPrefab", &IconKeepShowSettting::warnPrefab);
}
REGISTER(IconKeepShowSettting);
REGISTER(IconKeepShowManager);

IconKeepShowManager::IconKeepShowManager() = default;
IconKeepShowManager::~IconKeepShowManager() = default;

IconKeepShowFormBase* IconKeepShowManager::Find(const Object* owner, const AssetRef<Template>& prefab) const {
    const ObjectId id = owner ? owner->Id() : 0;
    const auto found = std::ranges::find_if(kept_, [&](const Kept& kept) { return kept.owner == id && kept.prefab == prefab.Get(); });
    // The result is also null if the entry is still there but its loan has ended, so callers treat
    // both cases as "not shown".
    return found == kept_.end() ? nullptr : found->form.Get();
}

void IconKeepShowManager::ShowIcon(SceneObject* anchor, const AssetRef<Template>& prefab, const Object* owner, const IconData& data,
                                   UIShowFlag flag) {
    if (!anchor || !prefab || !owner) return;
    // A repeated call passes on just the data. Its `anchor` and `flag` have no effect while the
    // form is held.
    if (IconKeepShowFormBase* held = Find(owner, prefab)) return held->UpdateShow(data);

    std::unique_ptr<AssetPool>& pool = cacheDic_[prefab.Get()];
    if (!pool) pool = std::make_unique<AssetPool>(prefab, EffectLayer());
    IconKeepShowFormBase& form = pool->Lend(prefab->Name(), {})->Need<IconKeepShowFormBase>();
    // Ended loans must go before the new entry is added. Find stops at the first match, so a dead
    // entry for the same pair would hide the new form, and each call would borrow another one.
    std::erase_if(kept_, [](const Kept& kept) { return !kept.form; });
    kept_.push_back({owner->Id(), prefab.Get(), form});
    form.InitPos(*anchor);
    form.StartShow(data, flag);
}

void IconKeepShowManager::EmotionAction(SceneObject* anchor, const Object* action, std::optional<PassiveStateType> state, UIShowFlag flag) {
    const TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    const IconKeepShowSettting* setting = IconKeepShowSettting::instance();
    if (!effects || !effects->iconKeepShow || !setting->emotioinPrefab) return;

    // An empty `state` never equals Shock, so it gets the general template.
    const AssetRef<Template>& prefab = state == PassiveStateType::Shock ? setting->shockPrefab : setting->emotioinPrefab;
    effects->iconKeepShow->ShowIcon(anchor, prefab, action, state ? IconData(*state) : IconData(), flag);
}

void IconKeepShowManager::Restart() {
    // The list is emptied before the first EndShow, so the loop runs over its own copy.
    for (const Kept& kept : std::exchange(kept_, {})) {
        if (kept.form) kept.form->EndShow();
    }
}

}  // namespace tallivar
