/*
 * Fills the sets of a bucket from three kinds of sources: described values, scene trees, and rules
 * or enhancements that are looked up by number. All of them end in `CollectInto`, which searches
 * its source once for each mark. Ids are only added, so one bucket can gather from many sources.
 */
#include "game/run/warmup/WarmupBucket.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/buffs/enhancements/effects/RuleEnhanceEffects.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/common/Marks.h"

namespace tallivar {

namespace {

// Accepts both a value and a scene object, and the overloads of `CollectMarkedTexts` tell them
// apart. A new kind of asset needs a line here.
void CollectInto(WarmupBucket& bucket, const auto& source) {
    CollectMarkedTexts(source, ProjectileId, bucket.projectiles);
    CollectMarkedTexts(source, EffectId, bucket.effects);
    CollectMarkedTexts(source, SkillEntityId, bucket.skillEntities);
    CollectMarkedTexts(source, CreatureId, bucket.creatures);
    CollectMarkedTexts(source, CloneId, bucket.clones);
    CollectMarkedTexts(source, AudioId, bucket.sounds);
}

}  // namespace

void WarmupBucket::Add(ValueView value) { CollectInto(*this, value); }

void WarmupBucket::Add(const SceneObject& root) { CollectInto(*this, root); }

void WarmupBucket::AddRule(int ruleId) {
    // An unknown rule id adds nothing.
    if (const AffixesEffectPrototype* rule = AffixesEffectDataManager::instance()->FindAffixesEffectByID(ruleId)) Add(ViewOf(*rule));
}

void WarmupBucket::AddEnhancement(int enhanceId) {
    const EnhanceTemplateManager* enhancements = EnhanceTemplateManager::instance();
    if (!enhancements->enhanceTemplateDic.contains(enhanceId)) return;

    const auto* enhancement = dynamic_cast<const AddEffectEnhanceTemplate*>(enhancements->GetEnhance(enhanceId));
    // Other types of enhancement add nothing.
    if (!enhancement) return;
    Add(ViewOf(*enhancement));
    for (const auto* effect : enhancement->EffectsOf<EnhanceTemplateEffect_AddAffixesEffect>()) {
        // Rules are referred to by number, and the search only finds marked strings, so what they
        // name has to be added separately.
        for (const int ruleId : effect->affixesEffectID) AddRule(ruleId);
    }
}

}  // namespace tallivar
