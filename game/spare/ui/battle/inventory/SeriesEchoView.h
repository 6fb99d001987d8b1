// Shows of which series the hero owns an enhancement, and of which pairs of series at least one of each. Such a pair is called an echo.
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

// A button whose pictures can be lit or dark.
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

// A button that is lit while the hero owns an enhancement of its series.
class SeriesButton final : public LitSelectButton {
public:
    static void Describe(Fields<SeriesButton>& f);

    EnhanceSeriesType enhanceSeriesType{};
};

// A button for two series, which is lit while the hero owns enhancements of both.
class EchoButton final : public LitSelectButton {
public:
    static void Describe(Fields<EchoButton>& f);

    EnhanceSeriesType enhanceSeriesType0{}, enhanceSeriesType1{};
};

// Lights the SeriesButtons and EchoButtons below this object whose series the hero owns enhancements of. Clicking a lit one shows its name
// in the info view.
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
