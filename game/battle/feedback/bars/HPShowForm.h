#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "game/assets/Loan.h"

namespace tallivar {

template <class T>
class Fields;
class CharacterTotalController;
class ExtraHPSkillAbility;
class Painter;
class Sprite;
class TallivarGameConfigSetting;
struct BeHurtInfo;

// The health bar of a character. All fill values are between 0 and 1.
struct HPShowForm {
    static constexpr float changeSpeed = 5, delayReduceWaitTime = 0.12f;

    struct Look {
        Vec2 size{64, 8};
        float line = 2;  // width of the bar's outline, in canvas units like `size`
        Colour ink, back, health, lost;
        AssetRef<Sprite> icon;  // picture at the left end of the bar; may be null

        static void Describe(Fields<Look>& f);
    };

    void Show(CharacterTotalController& character, const BeHurtInfo* hit, const TallivarGameConfigSetting& setting);
    // Updates the bar's values. Returns false when its time is over.
    bool Update(float deltaTime, const TallivarGameConfigSetting& setting);
    void Paint(Painter& painter, Vec2 centre, const Look& look, float opacity) const;

    ObjectId characterId = 0;
    Loan<CharacterTotalController> showTotal;
    Ref<ExtraHPSkillAbility> extraHPSkill;
    bool isElite = false;

    // The values that the bar currently displays
    Vec3 worldPos;
    float alpha = 0;
    float hpRate = 0, currentHPRate = 0, currentExtraHPRate = 0;  // health, health before the last hit, shield
    Colour extraHPColor;

    // Remaining seconds until the bar disappears, and until the display of lost health begins to shrink
    float showTime = 0, delayReduceTimer = 0;
    bool isDeadShowTiming = false;
};

}  // namespace tallivar
