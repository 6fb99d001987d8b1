/*
 * Turns sprite names, indices and input actions into text markup. Each function first checks that
 * the text sprites contain the picture, so that a text never gets markup for a missing one. The
 * Try functions then return nothing, and the others return readable text.
 */
#include "game/ui/components/words/TextSpriteHelper.h"

#include <filesystem>

#include "engine/core/The.h"
#include "engine/core/text/Format.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/TextSprites.h"
#include "game/Framework/boot/Visitor.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

std::optional<std::string> TextSpriteHelper::TrySpriteGet(std::string_view set, std::string_view spriteName) {
    if (set.empty() || spriteName.empty() || !The<TextSprites>().Has(set, spriteName)) return std::nullopt;
    return Format("<sprite=\"{0}\" name=\"{1}\">", set, spriteName);
}

std::optional<std::string> TextSpriteHelper::TrySpriteGet(const Sprite& sprite) {
    // The folder becomes the set and the file name without extension the sprite: "icon/coin.png"
    // gives "icon" and "coin". An address without a folder gives an empty set, which the other
    // overload rejects.
    const std::filesystem::path address = sprite.Address();
    return TrySpriteGet(address.parent_path().string(), address.stem().string());
}

std::string TextSpriteHelper::SpriteGet(int index) {
    return Format(index >= 0 && index < The<TextSprites>().DefaultCount() ? "<sprite={0}>" : "[{0}]", index);
}

std::string TextSpriteHelper::SpriteGet(std::string_view spriteName) {
    return Format(The<TextSprites>().Has(TextSprites::defaultSet, spriteName) ? "<sprite name=\"{0}\">" : "{0}", spriteName);
}

std::string TextSpriteHelper::SpriteGet(std::string_view set, std::string_view spriteName) {
    return TrySpriteGet(set, spriteName).value_or(std::string(spriteName));
}

std::string DrawnPrompt(int playerIndex, InputActionId action, InputPromptDeviceType device) {
    const TallivarGameConfigSetting* setting = Visitor::TallivarSetting();
    AssetRef<Sprite> icon;
    // The icon is only dereferenced if the setting exists and has found one. An icon that isn't
    // among the text sprites also leads to the short name.
    const bool isDrawn = setting && setting->TryGetInputBindingTipSprite(playerIndex, action, device, icon);
    const std::optional<std::string> markup = isDrawn ? TextSpriteHelper::TrySpriteGet(*icon) : std::nullopt;
    return markup ? *markup : ShortPromptText(playerIndex, action, device);
}

}  // namespace tallivar
