// Rows of icons for the hero's buffs.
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

// Posted to the global event centre right after "ON_BUFF_CHANGED", with a buff of the hero and the number of layers added.
inline constexpr EventKey<BuffEntity*, int> ON_PLAYER_ADD_BUFF{"ON_PLAYER_ADD_BUFF"};

// Shows all buffs with the same id: their icon, their total number of layers, and the shortest remaining time as a ring. A click shows an
// explanation.
class ComBattleBuffSlot final : public UIButton, public BuffTipSlot {
public:
    static void Describe(Fields<ComBattleBuffSlot>& f);

    Ref<Picture> icon, maskLifeTime;
    Ref<Label> txtLayer;
    Ref<UIController> ctrlDebuff;

    // Show this buff alone, or add it to the buffs with the same id that the slot already shows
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

// Shows the hero's visible buffs whose tags fit the two settings below, with one slot for each buff id. A slot keeps its position as long
// as the buff lasts.
class ListStatusBuff : public Component {
public:
    static void Describe(Fields<ListStatusBuff>& f);

    Ref<ComBattleBuffSlot> battleBuffPerfab;
    BuffTag requireAnyTags = BuffTag::None, excludeAnyTags = BuffTag::None;

    // Requests an update of the row of buffs, which happens later in the same frame.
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

// The row of the hero's buffs in the battle view. The icon of a buff that comes from a module flies from the module to the buff's slot. If
// there is no slot, the icon floats above the module.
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
