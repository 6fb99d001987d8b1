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

// One style of number, as it is written in the settings.
struct NumShowData {
    // Chosen by the name of a `NumType` or, with `customKey`, only by its key
    std::string type;
    bool customKey = false;
    std::string key;

    // Each counts instead of the settings' own if its flag is set
    bool customOffset = false, customSize = false;
    Vec3 offset;
    float size = 0;

    float spacing = 0;
    Colour color;
    // It has the glyphs and the life of a crit, is summed apart, and is the last that the limit takes.
    bool isCrit = false;
    // It shows the dodge word instead of digits.
    bool isDodge = false;
    // It tells of the hero, so it doesn't fade where it would hide the hero.
    bool isOfHero = false;

    static void Describe(Fields<NumShowData>& f);
};

// How one number looks.
struct NumShowFields {
    Vec3 offset;
    float size = 0, spacing = 0;
    Colour color;
    bool isCrit = false, isDodge = false, isOfHero = false;
};

// The glyphs, styles and motion of the floating numbers.
class NumShowSettting : public AssetSingleton<NumShowSettting> {
public:
    static constexpr size_t plusGlyph = 10, minusGlyph = 11;

    // Each answers the default look if there is no such style. One that is found by key or index has no spacing and shows digits
    NumShowFields GetFields(NumType type) const;
    NumShowFields GetFields(std::string_view key) const;
    NumShowFields GetFields(int index) const;
    NumShowFields GetFields(const NumShowData& style) const;

    static void Describe(Fields<NumShowSettting>& f);

    // The ten digits, then the two signs
    std::vector<AssetRef<Sprite>> defaultNumImageList, critNumImageList;
    float defaultNumSizeRate = 1, critNumSizeRate = 1;
    // The dodge word of each language, as indexes from its last glyph to its first
    std::vector<AssetRef<Sprite>> missNumImageList;
    std::map<LanguageId, std::vector<int>> languageIDToMissImageIndexListDic;
    // Each glyph is tilted by up to these degrees, and grows to its size at this rate a second
    float rotateZOffset = 5, imageScaleSpeed = 10;

    // The default look: its scatter in metres, and the height of a glyph that is drawn at 100
    Vec3 offset{1};
    float fontSize = 0;
    Colour defaultColor = Colour::black;
    std::vector<NumShowData> dataList;

    // A number's life in seconds. It rises and grows over its age; it fades over the time that it has left
    float lifeTime = 0.6f, critLifeTime = 0.85f;
    Curve riseCurve, sizeCurve = Curve::Constant(1), alphaCurve = Curve::Constant(1);
};

}  // namespace tallivar
