/*
 * Resolves the names in a label's markup to colours from the skin and to sprites from the asset
 * files. FindSprite() loads a picture and returns its index in a list that only grows, so a handle
 * stays valid for SpriteOf() as long as this object lives.
 */
#include "engine/ui/drawing/TextSprites.h"

#include "engine/assets/Assets.h"
#include "engine/core/text/Format.h"
#include "engine/ui/Skin.h"

namespace tallivar {
namespace {

std::vector<const AssetFile*> DefaultFiles() {
    return The<Assets>().Files().Below(Format("art/{0}", TextSprites::defaultSet), &typeid(Sprite));
}

const AssetFile* FileNamed(std::string_view set, std::string_view name) {
    return The<Assets>().Files().At(typeid(Sprite), Format("{0}/{1}", set.empty() ? TextSprites::defaultSet : set, name));
}

const AssetFile* FileNumbered(int number) {
    // The list is fetched anew for each call. With 3 files the numbers 0 to 2 are valid, and any
    // other gives null.
    const std::vector<const AssetFile*> files = DefaultFiles();
    return number >= 0 && number < std::ssize(files) ? files[number] : nullptr;
}

}  // namespace

bool TextSprites::Has(std::string_view set, std::string_view name) const { return FileNamed(set, name) != nullptr; }

int TextSprites::DefaultCount() const { return static_cast<int>(DefaultFiles().size()); }

std::optional<Colour> TextSprites::FindColour(std::string_view name) { return Skin::Get().FindColour(name); }

std::optional<InlineSprite> TextSprites::FindSprite(std::string_view set, std::string_view name, int number) {
    // A name takes precedence over the number, and a number ignores the set.
    const AssetFile* file = name.empty() ? FileNumbered(number) : FileNamed(set, name);
    const AssetRef<Sprite> sprite = file ? AssetRef<Sprite>::From(The<Assets>().Load(*file)) : nullptr;
    if (!sprite || sprite->Frame().Empty()) return std::nullopt;

    auto known = std::ranges::find(sprites_, sprite);
    // Inserting may move the list's memory, so the iterator is replaced by the one that insert()
    // returns.
    if (known == sprites_.end()) known = sprites_.insert(known, sprite);
    return InlineSprite{static_cast<int>(known - sprites_.begin()), sprite->Size().x / sprite->Size().y};
}

}  // namespace tallivar
