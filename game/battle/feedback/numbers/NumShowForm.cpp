/*
 * Turns a value into a row of glyph pictures and draws it. SetContext chooses the pictures, either
 * digits with an optional sign or a dodge word, and Add stores each with a random tilt. LayOut
 * then sets the positions and the total size, so Size and Paint need a SetContext call first. The
 * row is stored from right to left, which LayOut and ScaleOf both rely on.
 */
#include "game/battle/feedback/numbers/NumShowForm.h"

#include <cstdlib>

#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Painter.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/ui/components/words/LocalizationManager.h"

namespace tallivar {
namespace {

// Tries the current language, then the default one, then the first language that has a word at
// all. The result is empty if there is none. It points into the settings, so it is valid as long
// as their lists don't change.
std::span<const int> DodgeWordOf(const NumShowSettting& setting) {
    const auto& words = setting.languageIDToMissImageIndexListDic;
    const LocalizationManager& languages = *LocalizationManager::Instance();
    for (const LanguageId language : {languages.CurrentLanguage(), languages.DefaultLanguage()}) {
        if (const auto word = words.find(language); word != words.end() && !word->second.empty()) return word->second;
    }
    for (const auto& [language, word] : words) {
        if (!word.empty()) return word;
    }
    return {};
}

}  // namespace

void NumImageController::SetContext(const NumShowSettting& setting, const NumShowFields& look, int number, bool needSymbol) {
    count_ = 0;
    scaleSpeed_ = setting.imageScaleSpeed;
    if (look.isDodge) {
        for (const int index : DodgeWordOf(setting)) Add(setting, setting.missNumImageList, index, 1);
    } else {
        const std::vector<AssetRef<Sprite>>& list = look.isCrit ? setting.critNumImageList : setting.defaultNumImageList;
        const float sizeRate = look.isCrit ? setting.critNumSizeRate : setting.defaultNumSizeRate;
        // Widened before the sign is removed, because the absolute value of the smallest int
        // doesn't fit in an int.
        long long rest = std::llabs(number);
        // The loop body runs at least once, so that 0 gets a digit. For -305 it adds 5, 0 and 3,
        // and then the minus if a sign is wanted.
        do {
            Add(setting, list, rest % 10, sizeRate);
        } while (rest /= 10);
        if (needSymbol) Add(setting, list, number < 0 ? NumShowSettting::minusGlyph : NumShowSettting::plusGlyph, sizeRate);
    }
    LayOut(look.spacing);
}

void NumImageController::Add(const NumShowSettting& setting, const std::vector<AssetRef<Sprite>>& list, size_t index, float sizeRate) {
    // A negative index from a dodge word becomes a huge size_t here and is skipped as well. Glyphs
    // beyond the capacity of the array are dropped.
    if (index >= list.size() || !list[index] || count_ == glyphs_.size()) return;
    const float tilt = Radians(The<CosmeticRandom>().Range(-setting.rotateZOffset, setting.rotateZOffset));
    glyphs_[count_++] = {list[index].Get(), Vec2(std::cos(tilt), std::sin(tilt)) * sizeRate, 0};
}

void NumImageController::LayOut(float spacing) {
    const std::span<Glyph> row(glyphs_.data(), count_);
    // Starting at minus one spacing cancels the gap before the first glyph. Two glyphs 60 wide
    // with spacing 4 get the centres -30 and -94 and a width of 124. The last loop adds 62, which
    // gives 32 and -32.
    size_ = {-spacing, 0};
    for (Glyph& glyph : row) {
        const Vec2 size = glyph.sprite->Size() * glm::length(glyph.right);
        glyph.centre = -(size_.x + spacing + size.x / 2);
        size_ = {size_.x + spacing + size.x, std::max(size_.y, size.y)};
    }
    for (Glyph& glyph : row) glyph.centre += size_.x / 2;
}

float NumImageController::ScaleOf(size_t glyph, float age) const {
    // The glyph with the highest index is the leftmost and starts at once. With 3 glyphs and speed
    // 10, the scales at 0.05 s are 0.5, 0.17 and 0 from left to right. `glyph` must be less than
    // count_, since the subtraction is unsigned.
    return Clamp01(age * scaleSpeed_ - static_cast<float>(count_ - 1 - glyph) / count_);
}

void NumImageController::Paint(Painter& painter, Vec2 centre, float size, float age) const {
    for (size_t i = 0; i < count_; ++i) {
        const Glyph& glyph = glyphs_[i];
        // The growth scales the glyph's axes but not its distance from the middle, so each glyph
        // grows in its place.
        const Vec2 right = glyph.right * (size * ScaleOf(i, age));
        for (const Quad& drawn : glyph.sprite->Quads()) {
            Quad quad = drawn;
            PlaceUpright(drawn, centre + Vec2(glyph.centre * size, 0), right, {-right.y, right.x}, 0xffffffff, quad);
            painter.Add(quad);
        }
    }
}

}  // namespace tallivar
