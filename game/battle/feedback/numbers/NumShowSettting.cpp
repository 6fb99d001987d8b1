/*
 * Holds the styles of floating numbers and works out the final look for one of them. The lookups
 * by type and by key search dataList, where the first match wins, and fall back to the default
 * look through the lookup by index. The overload that takes a style combines it with the general
 * settings.
 */
#include "game/battle/feedback/numbers/NumShowSettting.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"
#include "game/battle/hit/damage/NumType.h"

namespace tallivar {

void NumShowData::Describe(Fields<NumShowData>& f) {
    f("customOffset", &NumShowData::customOffset);
    f("offset", &NumShowData::offset);
    f("customSize", &NumShowData::customSize);
    f("size", &NumShowData::size);
    f("lifeTime", &NumShowData::lifeTime);
    f("spacing", &NumShowData::spacing);
    f("customKey", &NumShowData::customKey);
    f("key", &NumShowData::key);
    f("type", &NumShowData::type);
    f("color", &NumShowData::color);
    f("isCrit", &NumShowData::isCrit);
    f("isDodge", &NumShowData::isDodge);
    f("isOfHero", &NumShowData::isOfHero);
}

void NumShowSettting::Describe(Fields<NumShowSettting>& f) {
    f("defaultNumSizeRate", &NumShowSettting::defaultNumSizeRate);
    f("defaultNumImageList", &NumShowSettting::defaultNumImageList);
    f("critNumSizeRate", &NumShowSettting::critNumSizeRate);
    f("critNumImageList", &NumShowSettting::critNumImageList);
    f("missNumImageList", &NumShowSettting::missNumImageList);
    f("languageIDToMissImageIndexListDic", &NumShowSettting::languageIDToMissImageIndexListDic);
    f("rotateZOffset", &NumShowSettting::rotateZOffset);
    f("imageScaleSpeed", &NumShowSettting::imageScaleSpeed);
    f("offset", &NumShowSettting::offset);
    f("fontSize", &NumShowSettting::fontSize);
    f("defaultColor", &NumShowSettting::defaultColor);
    f("dataList", &NumShowSettting::dataList);
    f("lifeTime", &NumShowSettting::lifeTime);
    f("critLifeTime", &NumShowSettting::critLifeTime);
    f("riseCurve", &NumShowSettting::riseCurve);
    f("sizeCurve", &NumShowSettting::sizeCurve);
    f("alphaCurve", &NumShowSettting::alphaCurve);
}
REGISTER(NumShowSettting);

NumShowFields NumShowSettting::GetFields(const NumShowData& style) const {
    const float usualTime = style.isCrit ? critLifeTime : lifeTime;
    // These values are matched to the members of NumShowFields by position. The three flags at the
    // end have the same type, so a changed order would still compile but mix them up.
    return {style.customOffset ? style.offset : offset,
            style.customSize ? style.size : fontSize,
            style.spacing,
            style.color,
            style.lifeTime > 0 ? style.lifeTime : usualTime,
            style.isCrit,
            style.isDodge,
            style.isOfHero};
}

NumShowFields NumShowSettting::GetFields(NumType type) const {
    const std::string_view name = NameOfMember(type);
    // Styles are matched by the name of the enum member, so renaming a member of NumType without
    // changing the settings makes its numbers fall back to the default look. Styles with a custom
    // key are skipped even if their type matches.
    const auto style = std::ranges::find_if(dataList, [&](const NumShowData& each) { return !each.customKey && each.type == name; });
    // A style found here keeps its spacing and dodge flag, because it doesn't go through the
    // lookup by index. The index -1 is out of range on purpose and selects the default look.
    return style == dataList.end() ? GetFields(-1) : GetFields(*style);
}

NumShowFields NumShowSettting::GetFields(std::string_view key) const {
    const auto style = std::ranges::find_if(dataList, [&](const NumShowData& each) { return each.customKey && each.key == key; });
    // If no style has the key, the difference is the size of the list. With 5 styles that is 5,
    // which the range check in the lookup by index turns into the default look.
    return GetFields(static_cast<int>(style - dataList.begin()));
}

NumShowFields NumShowSettting::GetFields(int index) const {
    if (index < 0 || index >= std::ssize(dataList))
        return {.offset = offset, .size = fontSize, .color = defaultColor, .lifeTime = lifeTime};
    NumShowFields look = GetFields(dataList[index]);
    look.spacing = 0;
    look.isDodge = false;
    return look;
}

}  // namespace tallivar
