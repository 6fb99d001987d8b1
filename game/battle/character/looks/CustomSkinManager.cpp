/*
 * Builds one combined skin from a chosen skin for each part. SkinCacha sorts the skeleton's skins
 * by the part in their name, the selection is kept by name in currentSkinDic_, and SetSkin merges
 * the chosen skins and puts the result on the puppet. A new selection shows only after SetSkin is
 * called.
 */
#include "game/battle/character/looks/CustomSkinManager.h"

#include <algorithm>

#include "engine/animation/figures/Puppet.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/animation/figures/WorldFigure.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/config/settings/HubSettings.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// A part that the settings don't list counts as body.
bool IsEquipmentPart(std::string_view part) {
    const CustomSkinSetting* setting = CustomSkinSetting::instance();
    const auto found = std::ranges::find(setting->partList, part, &CustomPartData::partName);
    return found != setting->partList.end() && found->type == CustomPartType::Equip;
}

}  // namespace

void CustomSkinManager::Describe(Fields<CustomSkinManager>& f) { f("initRandom", &CustomSkinManager::initRandom); }
REGISTER(CustomSkinManager);

Puppet& CustomSkinManager::GetPuppet() const {
    Puppet& puppet = Need<Puppet>();
    puppet.Prepare();
    return puppet;
}

void CustomSkinManager::OnCreated() {
    if (!initRandom) return;
    for (const Part& part : SkinCacha()) {
        // The list of skins can't be empty here, because SkinCacha removes parts without skins.
        SetTargetPartSkin(part.name, part.skins[The<CosmeticRandom>().Range(0, static_cast<int>(part.skins.size()))]->name);
    }
    SetSkin();
}

const std::vector<CustomSkinManager::Part>& CustomSkinManager::SkinCacha() {
    const Skeleton* skeleton = GetPuppet().Built();
    // The list is built once. Before the skeleton is built the result is empty, and a later call
    // tries again.
    if (!skinCacha_.empty() || !skeleton) return skinCacha_;

    const CustomSkinSetting* setting = CustomSkinSetting::instance();
    // Adding the parts of the settings first fixes their order, whatever the order of the skins in
    // the skeleton.
    for (const CustomPartData& part : setting->partList) skinCacha_.push_back({part.partName, {}});
    for (const FigureSkin& skin : skeleton->Skins()) {
        const size_t slash = skin.name.find('/');
        // Skins without a slash and the base skin aren't choices for a part. "hair/short" is filed
        // under "hair".
        if (slash == std::string::npos || skin.name == setting->baseName) continue;
        const std::string name = skin.name.substr(0, slash);
        const auto found = std::ranges::find(skinCacha_, name, &Part::name);
        (found != skinCacha_.end() ? *found : skinCacha_.emplace_back(Part{name, {}})).skins.push_back(&skin);
    }
    std::erase_if(skinCacha_, [](const Part& part) { return part.skins.empty(); });
    return skinCacha_;
}

void CustomSkinManager::SetSkin() {
    Puppet& puppet = GetPuppet();
    FigureSkin body, combined{.name = "character-combined"};
    for (const Part& part : SkinCacha()) {
        // Stores the first skin as the selection if there is none, so CurrentSkinDic also lists
        // defaults after this call.
        const std::string& chosen = currentSkinDic_.try_emplace(part.name, part.skins.front()->name).first->second;
        // A name that the skeleton doesn't have adds nothing, and the part stays out of the
        // combined skin.
        if (const FigureSkin* skin = puppet.Built()->FindSkin(chosen)) (IsEquipmentPart(part.name) ? combined : body).Add(*skin);
    }
    // The body is added last so that it wins a slot that the equipment also fills.
    combined.Add(body);
    puppet.SetSkin(combined);
    puppet.RestDrawings();
}

void CustomSkinManager::OptimizeSkin() {
    GetPuppet().RestDrawings();
    if (auto* figure = Get<WorldFigure>()) figure->MakeMesh();
}

}  // namespace tallivar
