// The series that the hero owns something of, and the echoes between them.
#pragma once

#include <map>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "game/config/enums/EnhanceKinds.h"
#include "game/ui/battle/inventory/SelectButtons.h"

namespace tallivar {

class BaseEnhanceTemplate;
class EnhanceInfoView;
class EnhanceManager;
class Picture;
class Sprite;

// A button whose pictures are lit or dark.
class LitSelectButton : public SelectButtonBase {
public:
    static void Describe(Fields<LitSelectButton>& f);

    std::vector<Ref<Picture>> targetImages;
    AssetRef<Sprite> enableSprite, disableSprite;

    bool IsLit() const { return isLit_; }
    void SetLit(bool isLit);

private:
    bool isLit_ = false;
};

// Lit while an enhancement of its series is owned.
class SeriesButton final : public LitSelectButton {
public:
    static void Describe(Fields<SeriesButton>& f);

    EnhanceSeriesType enhanceSeriesType{};
};

// Lit while both of its series are.
class EchoButton final : public LitSelectButton {
public:
    static void Describe(Fields<EchoButton>& f);

    EnhanceSeriesType enhanceSeriesType0{}, enhanceSeriesType1{};
};

// Lights the buttons below it. A click on a lit one names it in the info view.
class SeriesEchoView final : public Component {
public:
    void Init(EnhanceManager& enhancements, EnhanceInfoView& infoView);

private:
    void Count(const BaseEnhanceTemplate& enhance, int change);
    void ShowCounts();

    std::map<EnhanceSeriesType, int> allSeriesNum_;
    Subscription added_, removed_;
};

}  // namespace tallivar
