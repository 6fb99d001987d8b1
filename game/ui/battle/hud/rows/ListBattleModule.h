#pragma once

#include <memory>
#include <optional>

#include "engine/core/scene/Component.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/ui/battle/controls/WidgetPool.h"

namespace tallivar {

class AnimationController;
class BaseEnhanceTemplate;
class ComEnhanceSlot;
class CooldownFace;

// One module of the hero, with the cooldown of its main rule. It plays clip 0 whenever one of its rules fires.
class ComBattleModule final : public Component {
public:
    static void Describe(Fields<ComBattleModule>& f);

    Ref<ComEnhanceSlot> comEnhanceSlot;
    Ref<CooldownFace> cooldown;
    Ref<AnimationController> animationController;
    int floatedIcons = 0;

    // Null empties it. Does nothing if module and level are those that it shows.
    void Refresh(const std::shared_ptr<BaseEnhanceTemplate>& enhance);
    const BaseEnhanceTemplate* Enhance() const;
    // A cooldown that it counts down itself, in place of its rule's.
    void SetCD(float time) { ownRemaining_ = ownLength_ = time; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLate() override;

private:
    void OnRuleFired(AffixesEffectTriggerContext* context);

    std::optional<int> shownLevel_;
    TriggerContextLoan mainRule_{nullptr};
    float ownRemaining_ = 0, ownLength_ = 0;
};

// The hero's modules, and as many empty slots as are left. It follows them by itself, and is hidden while a window shows them too.
class ListBattleModule final : public Component {
public:
    static void Describe(Fields<ListBattleModule>& f);

    Ref<ComBattleModule> slotPrefab;
    int maxSlots = 9;

    void Refresh();
    ComBattleModule* SlotOf(const BaseEnhanceTemplate* enhance) const;

    void OnEnabled() override { Refresh(); }
    void OnLate() override;

private:
    WidgetPool<ComBattleModule> slots_;
};

}  // namespace tallivar
