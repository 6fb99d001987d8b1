#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Asset.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/enums/LanguageId.h"

namespace tallivar {

template <class T>
class Fields;
class Sprite;
enum class NumType;

// A style for floating numbers, as defined in the settings.
struct NumShowData {
    // Selected by the name of a `NumType`, or with `customKey` only by its key
    std::string type;
    bool customKey = false;
    std::string key;

    // Replace the values of the settings if their flag is set
    bool customOffset = false, customSize = false;
    Vec3 offset;
    float size = 0;

    float spacing = 0;
    Colour color;
    // Uses the glyphs and the lifetime of critical hits, and is added up separately. When there are too many numbers, these are removed
    // last.
    bool isCrit = false;
    // Shows the word for a dodge instead of digits.
    bool isDodge = false;
    // Belongs to the hero, and so doesn't fade out above the hero.
    bool isOfHero = false;

    static void Describe(Fields<NumShowData>& f);
};

// The final look of a floating number.
struct NumShowFields {
    Vec3 offset;
    float size = 0, spacing = 0;
    Colour color;
    bool isCrit = false, isDodge = false, isOfHero = false;
};

// Glyphs, styles and animation of the floating numbers.
class NumShowSettting : public AssetSingleton<NumShowSettting> {
public:
    static constexpr size_t plusGlyph = 10, minusGlyph = 11;

    // Return the default look if there is no such style. A look that is found by key or index has no spacing and always shows digits
    NumShowFields GetFields(NumType type) const;
    NumShowFields GetFields(std::string_view key) const;
    NumShowFields GetFields(int index) const;
    NumShowFields GetFields(const NumShowData& style) const;

    static void Describe(Fields<NumShowSettting>& f);

    // The ten digits, followed by plus and minus
    std::vector<AssetRef<Sprite>> defaultNumImageList, critNumImageList;
    float defaultNumSizeRate = 1, critNumSizeRate = 1;
    // The word for a dodge in each language, as indexes of glyphs from the last to the first
    std::vector<AssetRef<Sprite>> missNumImageList;
    std::map<LanguageId, std::vector<int>> languageIDToMissImageIndexListDic;
    // The maximum tilt of each glyph in degrees, and how fast it grows to its size, as a rate per second.
    float rotateZOffset = 5, imageScaleSpeed = 10;

    // Default look: random offset in metres, and the height for glyphs that are drawn with a height of 100
    Vec3 offset{1};
    float fontSize = 0;
    Colour defaultColor = Colour::black;
    std::vector<NumShowData> dataList;

    // Lifetime in seconds. riseCurve and sizeCurve use the number's age, alphaCurve uses the remaining time
    float lifeTime = 0.6f, critLifeTime = 0.85f;
    Curve riseCurve, sizeCurve = Curve::Constant(1), alphaCurve = Curve::Constant(1);
};

}  // namespace tallivar
