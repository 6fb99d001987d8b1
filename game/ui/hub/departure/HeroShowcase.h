#pragma once

#include <map>

#include "engine/animation/figures/Skeleton.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class FigureImage;
class Label;
struct AgentVO;

// Shows the chosen hero in large size, with its name and playing style. The hero performs its special attack once.
class HeroShowcase final : public Component {
public:
    static void Describe(Fields<HeroShowcase>& f);

    Ref<FigureImage> figure;
    Ref<Label> txtName, txtDes;
    std::map<int, AssetRef<Skeleton>> skeletons;  // by hero id

    void Show(const AgentVO* hero) const;
};

}  // namespace tallivar
