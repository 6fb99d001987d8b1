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

// The damage of one source.
class DamageDetailComponent final : public Component {
public:
    static void Describe(Fields<DamageDetailComponent>& f);

    Ref<Picture> icon, imageValue;
    Ref<Label> txtValue;

    void SetNameAndValue(const DamageDetail& detail, float topDamage);
};

// The hero's damage by source, the largest first, for this wave or the whole run. It can be folded into one button.
class DamageDetailUI final : public Component {
public:
    static void Describe(Fields<DamageDetailUI>& f);

    Ref<DamageDetailComponent> rowPrefab;
    float refreshInterval = 0.2f;
    Ref<Button> toggleTotal, toggleRound, openButton, closeButton;
    Ref<SceneObject> imageSelectedTotal, imageSelectRound;
    Ref<UIController> pages;  // open, folded

    // For a new run: open, empty, and on the wave.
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
