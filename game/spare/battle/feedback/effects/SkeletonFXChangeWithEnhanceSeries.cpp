/*
 * Chooses one of several figures for an effect by the enhancements that a character owns. On
 * release it finds the variant, activates its object, deactivates the others and then lets the
 * base class release the effect with the chosen figure. Without a character or a matching variant,
 * the normal figure is used.
 */
#include <algorithm>

#include "engine/animation/figures/Figure.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/spare/presentation/effects/SkeletonFX.h"

namespace tallivar {
namespace {

struct EnhanceSeriesSkeleton {
    static void Describe(Fields<EnhanceSeriesSkeleton>& f) {
        f("type", &EnhanceSeriesSkeleton::type);
        f("skeletonGo", &EnhanceSeriesSkeleton::skeletonGo);
    }

    EnhanceSeriesType type = EnhanceSeriesType::extra;
    Ref<SceneObject> skeletonGo;
};

// Shows a variant of its figure for the first enhancement series of which a character owns something. The character is the first argument
// of the effect.
class SkeletonFXChangeWithEnhanceSeries final : public SkeletonFX {
public:
    static void Describe(Fields<SkeletonFXChangeWithEnhanceSeries>& f) {
        f.Base<SkeletonFX>();
        f("normalSkeleton", &SkeletonFXChangeWithEnhanceSeries::normalSkeleton);
        f("seriesSkeletonArr", &SkeletonFXChangeWithEnhanceSeries::seriesSkeletonArr);
    }

    EnhanceSeriesSkeleton normalSkeleton;
    std::vector<EnhanceSeriesSkeleton> seriesSkeletonArr;

private:
    void OnRelease(const Request& request) override {
        // The first argument may be missing or hold another type. Both lead to a null owner and so
        // to the normal variant.
        const auto* first = request.arguments.empty() ? nullptr : std::get_if<Ref<Component>>(&request.arguments[0]);
        const Ref<SceneObject> chosen = VariantFor(first ? first->As<CharacterTotalController>().Get() : nullptr).skeletonGo;

        const auto showIfChosen = [&](const EnhanceSeriesSkeleton& variant) {
            // Sets the state of each variant and not just the chosen one, so that none stays
            // visible from an earlier release.
            if (variant.skeletonGo) variant.skeletonGo->SetActive(variant.skeletonGo == chosen);
        };
        showIfChosen(normalSkeleton);
        std::ranges::for_each(seriesSkeletonArr, showIfChosen);
        // This must precede the base call, so that the base class works with the chosen figure.
        skeleton = chosen ? chosen->Get<Figure>() : nullptr;
        SkeletonFX::OnRelease(request);
    }

    // The result refers to a member of this component, so it is valid only while the array stays
    // unchanged.
    const EnhanceSeriesSkeleton& VariantFor(const CharacterTotalController* owner) const {
        if (!owner || !owner->enhanceManager) return normalSkeleton;
        for (const auto& enhance : owner->enhanceManager->EnhanceList()) {
            const EnhanceTemplateVO* row = enhance->Define();
            if (!row || row->seriesType == EnhanceSeriesType::extra) continue;
            const auto variant = std::ranges::find(seriesSkeletonArr, row->seriesType, &EnhanceSeriesSkeleton::type);
            // The first enhancement with a proper series decides, even if it has no variant. If
            // the first series has none and the second has one, the normal figure is still shown.
            return variant == seriesSkeletonArr.end() ? normalSkeleton : *variant;
        }
        return normalSkeleton;
    }
};
REGISTER(SkeletonFXChangeWithEnhanceSeries);

}  // namespace
}  // namespace tallivar
