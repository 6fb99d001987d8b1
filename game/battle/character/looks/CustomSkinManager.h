#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class Puppet;
struct FigureSkin;

// Dresses the figure on its object from parts. A skin named "hair/short" is one choice for the part "hair"; `CustomSkinSetting` says
// which parts are body and which equipment.
class CustomSkinManager final : public Component {
public:
    struct Part {
        std::string name;
        std::vector<const FigureSkin*> skins;
    };

    static void Describe(Fields<CustomSkinManager>& f);

    bool initRandom = false;  // chooses by chance when it is created

    // The parts that have skins: those of the setting first, then those that only the skeleton knows.
    const std::vector<Part>& SkinCacha();
    // Skin names, by part
    const std::map<std::string, std::string, std::less<>>& CurrentSkinDic() const { return currentSkinDic_; }
    void SetTargetPartSkin(std::string_view part, std::string_view skinName) { currentSkinDic_[std::string(part)] = skinName; }

    // Puts the choices on; a part without one gets its first skin. Where body and equipment cover the same place, the body wins.
    void SetSkin();
    // Our drawings already share one page, so there is nothing to repack: this keeps the merged skin and makes the mesh anew.
    void OptimizeSkin();

    void OnCreated() override;

private:
    Puppet& GetPuppet() const;

    std::vector<Part> skinCacha_;
    std::map<std::string, std::string, std::less<>> currentSkinDic_;
};

}  // namespace tallivar
