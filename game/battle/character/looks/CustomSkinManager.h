#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class Puppet;
struct FigureSkin;

// Combines the skin of the figure on its object from parts. A skin with the name "hair/short" is one choice for the part "hair".
// `CustomSkinSetting` defines which parts belong to the body and which to the equipment.
class CustomSkinManager final : public Component {
public:
    struct Part {
        std::string name;
        std::vector<const FigureSkin*> skins;
    };

    static void Describe(Fields<CustomSkinManager>& f);

    bool initRandom = false;  // selects random skins when the figure is created

    // All parts of the figure that have skins. Those in `CustomSkinSetting` come first, then those that only the skeleton has.
    const std::vector<Part>& SkinCacha();
    // The names of the selected skins. The key is the part of the figure, such as "hair"
    const std::map<std::string, std::string, std::less<>>& CurrentSkinDic() const { return currentSkinDic_; }
    void SetTargetPartSkin(std::string_view part, std::string_view skinName) { currentSkinDic_[std::string(part)] = skinName; }

    // Applies the selected skins. A part without a selection gets its first skin. If body and equipment use the same slot, the body's skin
    // is shown.
    void SetSkin();
    // Rebuilds the figure's mesh with the skin that SetSkin has combined from the selected parts. Textures aren't packed again, because all
    // drawings share one.
    void OptimizeSkin();

    void OnCreated() override;

private:
    Puppet& GetPuppet() const;

    std::vector<Part> skinCacha_;
    std::map<std::string, std::string, std::less<>> currentSkinDic_;
};

}  // namespace tallivar
