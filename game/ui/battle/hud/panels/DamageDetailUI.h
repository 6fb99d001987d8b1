#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/ui/battle/controls/WidgetPool.h"

namespace tallivar {

class Button;
class Label;
class Picture;
class SceneObject;
class UIController;
struct DamageDetail;

// A row of DamageDetailUI: the damage caused by one enhancement, special attack or type of projectile.
class DamageDetailComponent final : public Component {
public:
    static void Describe(Fields<DamageDetailComponent>& f);

    Ref<Picture> icon, imageValue;
    Ref<Label> txtValue;

    void SetNameAndValue(const DamageDetail& detail, float topDamage);
};

// Lists the hero's damage by source, starting with the largest, for the current wave or the whole run. The list can be collapsed to a
// button.
class DamageDetailUI final : public Component {
public:
    static void Describe(Fields<DamageDetailUI>& f);

    Ref<DamageDetailComponent> rowPrefab;
    float refreshInterval = 0.2f;
    Ref<Button> toggleTotal, toggleRound, openButton, closeButton;
    Ref<SceneObject> imageSelectedTotal, imageSelectRound;
    Ref<UIController> pages;  // pages: open, collapsed

    // Resets the panel for a new run: open, empty, and showing the current wave.
    void Init();
    void ResetUI();
    void SetCurrentMode(bool totalSelected);
    void SetOpen(bool open);

    void OnCreated() override;
    void OnFrame() override;

private:
    WidgetPool<DamageDetailComponent> rows_;
    std::vector<const DamageDetail*> sorted_;
    Subscription waveStart_;
    double nextRefreshTime_ = 0;
    bool isTotal_ = false;
};

}  // namespace tallivar
