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

// One of the hero's modules, with the cooldown of its main rule: the one that its file names, or else its first. The slot flashes when any
// of its rules is triggered: clip 0 of `animationController`.
class ComBattleModule final : public Component {
public:
    static void Describe(Fields<ComBattleModule>& f);

    Ref<ComEnhanceSlot> comEnhanceSlot;
    Ref<CooldownFace> cooldown;
    Ref<AnimationController> animationController;
    int floatedIcons = 0;

    // Shows this module in the slot. Null shows an empty slot. Does nothing if the module and its level haven't changed.
    void Refresh(const std::shared_ptr<BaseEnhanceTemplate>& enhance);
    const BaseEnhanceTemplate* Enhance() const;
    // Shows a cooldown of this many seconds instead of the main rule's.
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

// Shows the hero's modules, followed by free slots. It updates itself, and is hidden while a window shows the modules too.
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
