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
    // The style is used for the `NumType` with this name. If `customKey` is true, it is only used for numbers that are shown with its `key`
    std::string type;
    bool customKey = false;
    std::string key;

    // Whether the style has its own offset and its own size. Otherwise those of NumShowSettting apply
    bool customOffset = false, customSize = false;
    Vec3 offset;
    float size = 0;
    float lifeTime = 0;  // in seconds; if 0, the lifetimes of NumShowSettting apply

    float spacing = 0;
    Colour color;
    // Whether the style is for critical hits. Their numbers have other digits and another lifetime, and aren't added to the damage of
    // normal hits. If there are too many numbers, these are removed last.
    bool isCrit = false;
    // If true, the word for a dodge is shown instead of a number.
    bool isDodge = false;
    // Whether the style is for numbers of the hero. Unlike all others, they don't become transparent in front of the hero.
    bool isOfHero = false;

    static void Describe(Fields<NumShowData>& f);
};

// The look of a floating number, after its style and the general settings were combined.
struct NumShowFields {
    Vec3 offset;
    float size = 0, spacing = 0;
    Colour color;
    float lifeTime = 0;
    bool isCrit = false, isDodge = false, isOfHero = false;
};

// Settings for the floating numbers: their pictures, styles and animation.
class NumShowSettting : public AssetSingleton<NumShowSettting> {
public:
    static constexpr size_t plusGlyph = 10, minusGlyph = 11;

    // Return the look for a kind of number, or the default look if there is no style for it. A look that is found by key or index has no
    // spacing, and never replaces the number by the word for a dodge
    NumShowFields GetFields(NumType type) const;
    NumShowFields GetFields(std::string_view key) const;
    NumShowFields GetFields(int index) const;
    NumShowFields GetFields(const NumShowData& style) const;

    static void Describe(Fields<NumShowSettting>& f);

    // The pictures of the ten digits, followed by plus and minus
    std::vector<AssetRef<Sprite>> defaultNumImageList, critNumImageList;
    float defaultNumSizeRate = 1, critNumSizeRate = 1;
    // The pictures for the word that is shown for a dodge. For each language there is a list of indexes into them, from the last letter to
    // the first
    std::vector<AssetRef<Sprite>> missNumImageList;
    std::map<LanguageId, std::vector<int>> languageIDToMissImageIndexListDic;
    // Each digit is tilted at random by up to `rotateZOffset` degrees. `imageScaleSpeed` is the rate per second at which it grows to its
    // full size.
    float rotateZOffset = 5, imageScaleSpeed = 10;

    // The default look. A number is moved at random by up to `offset` metres to either side on x and z, and by up to twice that upwards.
    // `fontSize` is the height in canvas units of a digit whose SVG file is 100 pixels high
    Vec3 offset{1};
    float fontSize = 0;
    Colour defaultColor = Colour::black;
    std::vector<NumShowData> dataList;

    // Lifetime of a floating number in seconds. `riseCurve` and `sizeCurve` depend on the number's age, and `alphaCurve` on its remaining
    // time
    float lifeTime = 0.6f, critLifeTime = 0.85f;
    Curve riseCurve, sizeCurve = Curve::Constant(1), alphaCurve = Curve::Constant(1);
};

}  // namespace tallivar
