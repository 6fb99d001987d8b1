// The hero's buffs as rows of icons.
#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/events/EventKey.h"
#include "game/battle/buffs/BuffTag.h"
#include "game/battle/feedback/tips/BuffInfoTipsShowManager.h"
#include "game/ui/battle/controls/WidgetPool.h"
#include "game/ui/components/press/UIButton.h"

namespace tallivar {

class BuffEntity;
class ComBattleModule;
class ComFlyBuffIcon;
class Label;
class ListBattleModule;
class Picture;
class Sprite;
class UIController;

// On the global centre, right after "ON_BUFF_CHANGED": the hero has gained so many layers of a buff.
inline constexpr EventKey<BuffEntity*, int> ON_PLAYER_ADD_BUFF{"ON_PLAYER_ADD_BUFF"};

// All buffs of one id: their icon, their layers together, and the shortest of their lives as a ring. A click explains them.
class ComBattleBuffSlot final : public UIButton, public BuffTipSlot {
public:
    static void Describe(Fields<ComBattleBuffSlot>& f);

    Ref<Picture> icon, maskLifeTime;
    Ref<Label> txtLayer;
    Ref<UIController> ctrlDebuff;

    // Shows this buff alone; and counts another of its id in
    void Refresh(const BuffEntity& buff);
    void Add(const BuffEntity& buff);

    int BuffID() const { return data_.id; }
    BuffTip Tip() const override;
    float RemainingLifeTime() const override { return data_.minCurLifeTime; }

    bool StopIfNotRunning() const override { return true; }

private:
    void OnUpdate(float deltaTime) override;
    void OnClick() override;
    bool RunsOut() const { return !data_.isEternal && !data_.isWaveLifeTime && data_.maxLifeTime > 0; }
    void ShowLayersAndLife();

    BuffTip data_;
};

// One slot for each id among the hero's shown buffs that pass its filter. A slot keeps its place for as long as its buff lasts.
class ListStatusBuff : public Component {
public:
    static void Describe(Fields<ListStatusBuff>& f);

    Ref<ComBattleBuffSlot> battleBuffPerfab;
    BuffTag requireAnyTags = BuffTag::None, excludeAnyTags = BuffTag::None;

    // The row is rebuilt late in this frame.
    void Refresh() { refreshFlag_ = true; }
    ComBattleBuffSlot* SlotOf(int buffID) const;

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }
    void OnLate() override;

private:
    bool Shows(const BuffEntity& buff) const;

    WidgetPool<ComBattleBuffSlot> slots_;
    std::vector<int> shownIds_;
    bool refreshFlag_ = true;
};

// The row of the battle view. A buff that a module gives flies in from that module, or floats above it if it has no slot.
class ListBattleBuff final : public ListStatusBuff {
public:
    static void Describe(Fields<ListBattleBuff>& f);

    Ref<ListBattleModule> modules;
    Ref<ComFlyBuffIcon> flyIconPrefab;
    float stackedLifetime = 0.8f, stackedStep = 12;
    int stackedCycle = 5;
    Vec2 stackedBaseOffset{0, 24};

    void OnCreated() override;
    void OnLate() override;
    void OnDisabled() override;

private:
    struct PendingFly {
        int buffID, addLayers;
        Ref<ComBattleModule> module;
        AssetRef<Sprite> icon;
    };

    void OnPlayerAddBuff(BuffEntity* buff, int addLayers);
    Vec2 NextStackedOffset(ComBattleModule& module) const;

    std::vector<PendingFly> pending_;
    WidgetPool<ComFlyBuffIcon> flyIcons_;
};

}  // namespace tallivar
