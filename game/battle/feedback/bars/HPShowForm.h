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

// One character's health bar. All fills run from 0 to 1.
struct HPShowForm {
    static constexpr float changeSpeed = 5, delayReduceWaitTime = 0.12f;

    struct Look {
        Vec2 size{64, 8};
        float line = 2;  // of ink around it
        Colour ink, back, health, lost;
        AssetRef<Sprite> icon;  // on its left end

        static void Describe(Fields<Look>& f);
    };

    void Show(CharacterTotalController& character, const BeHurtInfo* hit, const TallivarGameConfigSetting& setting);
    // Answers false when it has ended.
    bool Update(float deltaTime, const TallivarGameConfigSetting& setting);
    void Paint(Painter& painter, Vec2 centre, const Look& look, float opacity) const;

    ObjectId characterId = 0;
    Loan<CharacterTotalController> showTotal;
    Ref<ExtraHPSkillAbility> extraHPSkill;
    bool isElite = false;

    // What it shows
    Vec3 worldPos;
    float alpha = 0;
    float hpRate = 0, currentHPRate = 0, currentExtraHPRate = 0;  // health, health as it was a moment ago, shield
    Colour extraHPColor;

    // Seconds left
    float showTime = 0, delayReduceTimer = 0;
    bool isDeadShowTiming = false;
};

}  // namespace tallivar
