/*
 * Collects damage and heals during a frame and shows them as floating numbers. The events fill one
 * buffer each for heals, critical and other damage, with one sum per character. OnLate ages the
 * numbers, removes the expired ones and flushes the buffers. Flush leads to Show, which builds the
 * glyphs, finds a place and appends to shown_. ShowNum can also be called directly, without the
 * buffers. Paint later draws shown_, whose order from oldest to newest MakeRoom depends on.
 */
#include "game/battle/feedback/numbers/NumberShowManager.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/ui/drawing/Painter.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/damage/NumType.h"
#include "game/common/SimplePool.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

struct NumberQueues {
    Event<const CharacterTotalController*, Vec3, int, NumType> damage;
    Event<const CharacterTotalController*, Vec3, int> addHP;
};

// Adds in 64 bits and clamps, so a huge sum stays at the limit instead of overflowing. Two values
// of 2,000,000,000 give 2,147,483,647.
int SumOf(int a, int b) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(Clamp<long long>(static_cast<long long>(a) + b, Limits::min(), Limits::max()));
}

constexpr float drawnGlyphSize = 100;
constexpr float alphaOverHero = 0.25f;
constexpr float gapBeside = 0.12f;  // metres between numbers that stand side by side, so that they don't read as one

// In metres, at the size at which it stays.
Vec2 HalfSizeOf(const NumShowForm& number) {
    // For example, a number 120 units wide with size 50 is drawn 60 units wide, so half its width
    // is 30 units, which is then converted to metres.
    return number.imageController.Size() * (number.look.size / drawnGlyphSize / drawingUnitsPerMetre / 2);
}

}  // namespace

void NumberShowManager::Describe(Fields<NumberShowManager>& f) {
    f.Base<EffectShowManagerBase>();
    f("mergeRecoverInSameFrame", &NumberShowManager::mergeRecoverInSameFrame);
    f("mergeDamageInSameFrame", &NumberShowManager::mergeDamageInSameFrame);
    f("maxDamageNumOnScreen", &NumberShowManager::maxDamageNumOnScreen);
}
REGISTER(NumberShowManager);

Event<const CharacterTotalController*, Vec3, int, NumType>& NumberShowManager::EnqueueDamage() { return The<NumberQueues>().damage; }

Event<const CharacterTotalController*, Vec3, int>& NumberShowManager::EnqueueAddHP() { return The<NumberQueues>().addHP; }

void NumberShowManager::OnCreated() {
    EnqueueDamage().Add(this, &NumberShowManager::EnqueueDamageImpl);
    EnqueueAddHP().Add(this, &NumberShowManager::EnqueueRecoverImpl);
    EffectLayer().Add<RecordPainter>(std::bind_front(&NumberShowManager::Paint, Ref(this)));
}

void NumberShowManager::WarmupVisualAssets() {
    NumShowSettting::instance();
    // This is room to avoid reallocation, not a limit: heals and direct calls of ShowNum add
    // numbers without calling MakeRoom.
    shown_.reserve(2 * maxDamageNumOnScreen);
}

void NumberShowManager::Restart() {
    shown_.clear();
    recoverBuffer_.clear();
}

// ---- Adding up values

void NumberShowManager::EnqueueDamageImpl(const CharacterTotalController* character, Vec3 position, int amount, NumType type) {
    if (amount == 0) return;
    // Sums are kept by the character's id, so a value without a present character can't be added
    // up and is shown at once.
    if (!mergeDamageInSameFrame || !character || character->IsGone()) return ShowNum(position, amount, NumType::none);

    const Sum hit{character->Id(), amount, amount, position, Time::Frame(), type};
    // The style decides whether a hit counts as critical, not the type itself.
    if (NumShowSettting::instance()->GetFields(type).isCrit) {
        AddToSum(critDamageBuffer_, hit, NumType::damageCrit);
    } else {
        AddToSum(nonCritDamageBuffer_, hit, NumType::damage);
    }
}

void NumberShowManager::EnqueueRecoverImpl(const CharacterTotalController* character, Vec3 position, int amount) {
    if (amount <= 0) return;
    if (!mergeRecoverInSameFrame || !character || character->IsGone()) return ShowNum(position, amount, NumType::addHP);
    AddToSum(recoverBuffer_, {character->Id(), amount, amount, position, Time::Frame(), NumType::addHP}, NumType::addHP);
}

void NumberShowManager::AddToSum(std::vector<Sum>& sums, const Sum& amount, NumType typeIfStale) {
    const auto sum = std::ranges::find(sums, amount.character, &Sum::character);
    if (sum == sums.end()) return sums.push_back(amount);

    // Within a frame, hits of -30, -50 and -20 become -100 at the place of the last one, with the
    // type of the -50. If two are equally large, the first keeps its type.
    if (sum->frame == amount.frame) {
        sum->total = SumOf(sum->total, amount.total);
        sum->lastPos = amount.lastPos;
        if (std::abs(amount.largest) > std::abs(sum->largest)) {
            sum->largest = amount.largest;
            sum->numType = amount.numType;
        }
    } else {
        // The entry is left from an earlier frame, because it came after that frame's flush. It is
        // shown now, before the new value takes its place.
        if (sum->total != 0) ShowNum(sum->lastPos, sum->total, typeIfStale);
        *sum = amount;
    }
}

void NumberShowManager::OnLate() {
    const float seconds = Time::Delta() * TimeScaleManager::TagScale(TimeScaleTag::GameObj);
    // Aging comes before the flush, so that new numbers start at age 0. The time scale of game
    // objects applies, so the numbers slow down together with them.
    for (NumShowForm& form : shown_) form.age += seconds;
    std::erase_if(shown_, [](const NumShowForm& form) { return form.age >= form.look.lifeTime; });

    Flush(recoverBuffer_, false);
    Flush(critDamageBuffer_, true);
    Flush(nonCritDamageBuffer_, true);
}

// Shows the sums of this frame. Values that came after the late update of their frame are dropped.
void NumberShowManager::Flush(std::vector<Sum>& sums, bool isLimited) {
    for (const Sum& sum : sums) {
        if (sum.frame != Time::Frame() || sum.total == 0) continue;
        // Room is made before the number is added, so the new one can't be removed by its own
        // arrival.
        if (isLimited) MakeRoom();
        const bool isHeal = sum.numType == NumType::addHP;
        if (isHeal && JoinsYoungHeal(sum)) continue;
        ShowNum(sum.lastPos, sum.total, sum.numType);
        // Show appends at the end, so the last element is the number just made. The mark lets
        // JoinsYoungHeal find it; heals shown directly don't have it and are never joined.
        if (isHeal && !shown_.empty()) shown_.back().healed = sum.character;
    }
    sums.clear();
}

// Adds a heal to a recent one of the same character, if there is one. For example, a level-up and the dish that follows it both heal, and
// their numbers would overlap.
bool NumberShowManager::JoinsYoungHeal(const Sum& heal) {
    constexpr float young = 0.2f;
    const auto form =
        std::ranges::find_if(shown_, [&](const NumShowForm& shown) { return shown.healed == heal.character && shown.age < young; });
    if (form == shown_.end()) return false;
    form->context = SumOf(form->context, heal.total);
    // The glyphs are built anew, but the age, place and look stay. A heal of 15 that follows one
    // of 20 after 0.1 s turns it into 35. As the age isn't reset, a series of heals starts a new
    // number after 0.2 s.
    form->imageController.SetContext(*NumShowSettting::instance(), form->look, form->context, false);
    return true;
}

void NumberShowManager::MakeRoom() {
    // The first pass removes the oldest normal number. At exactly the limit that is enough, and
    // the second pass returns. If all numbers are critical, the first pass finds nothing and the
    // second removes the oldest of them.
    for (const bool isCrit : {false, true}) {
        if (std::ssize(shown_) < maxDamageNumOnScreen) return;
        const auto oldest = std::ranges::find_if(shown_, [&](const NumShowForm& form) { return form.look.isCrit == isCrit; });
        if (oldest != shown_.end()) shown_.erase(oldest);
    }
}

// ---- Showing and painting numbers

void NumberShowManager::ShowNum(Vec3 worldPos, int number, NumType type, bool needSymbol) {
    Show(worldPos, number, NumShowSettting::instance()->GetFields(type), needSymbol);
}

void NumberShowManager::ShowNum(Vec3 worldPos, int number, std::string_view styleKey, bool needSymbol) {
    Show(worldPos, number, NumShowSettting::instance()->GetFields(styleKey), needSymbol);
}

// Looks for a random place where the number touches no other one, since two that overlap read as one. It looks further and further away,
// but never higher. If there is none, it takes the place with the smallest overlap.
Vec3 NumberShowManager::FreePlaceAt(Vec3 worldPos, const NumShowForm& number) const {
    constexpr int tries = 16;
    constexpr float neighbourhood = 4;
    const Camera* camera = Camera::Main();
    const Vec3 right = camera ? camera->GetObject().Right() : Vec3(1, 0, 0), up = camera ? camera->GetObject().Up() : Vec3(0, 1, 0);
    // Projects a place onto the plane of the screen, still in metres. Depth is ignored, because
    // numbers at different depths can still cover each other.
    const auto onScreen = [&](Vec3 place) { return Vec2(glm::dot(place, right), glm::dot(place, up)); };

    // Where the middle of the new number would touch another one, now or when it has caught up with that: both rise.
    struct Taken {
        Vec2 middle, half;
    };
    Scratch<Taken> taken;
    const Vec2 here = onScreen(worldPos);
    for (const NumShowForm& form : shown_) {
        const Vec2 there = onScreen(form.worldPos);
        if (SquaredLength(there - here) > neighbourhood * neighbourhood) continue;
        // The older number is already ahead by its rise, and this lead shrinks as the new one
        // catches up. With a lead of 0.6 m, the box moves up by 0.3 and its half height grows by
        // 0.3, so it covers the whole way from 0 to 0.6.
        const Vec2 halfLead(0, NumShowSettting::instance()->riseCurve.Evaluate(form.age) / drawingUnitsPerMetre / 2);
        // Half the size of the new number is added to the box, so that the new number can be
        // tested as a single point.
        taken->push_back({there + halfLead, HalfSizeOf(form) + HalfSizeOf(number) + Vec2(gapBeside, 0) + halfLead});
    }

    const auto roomAt = [&](Vec2 point) {
        float room = std::numeric_limits<float>::max();
        for (const auto& [middle, half] : taken) {
            const Vec2 gap = glm::abs(point - middle) - half;
            // Two boxes are apart if there is a gap on at least one axis, hence the larger value.
            // Gaps of 0.1 on x and -0.4 on y give 0.1, which is free. A negative result is the
            // depth of the overlap, and the tightest neighbour counts.
            room = std::min(room, std::max(gap.x, gap.y));
        }
        return room;
    };

    Random& dice = The<CosmeticRandom>();
    Vec3 best = worldPos;
    float mostRoom = std::numeric_limits<float>::lowest();
    // Ends at the first place without overlap. With no neighbours the room is the largest float,
    // so the first try is taken.
    for (int i = 0; i < tries && mostRoom < 0; ++i) {
        const float reach = 1 + 0.25f * static_cast<float>(i);
        // The first try reaches 1 offset to either side and 0 to 2 upwards. The last one has a
        // reach of 4.75, so it goes as far as 3.75 down, but still at most 2 up.
        const Vec3 scatter(dice.Range(-reach, reach), dice.Range(1 - reach, 2.f), dice.Range(-reach, reach));
        const Vec3 place = worldPos + scatter * number.look.offset;
        const float room = roomAt(onScreen(place));
        if (room <= mostRoom) continue;
        mostRoom = room;
        best = place;
    }
    return best;
}

void NumberShowManager::Show(Vec3 worldPos, int number, const NumShowFields& look, bool needSymbol) {
    NumShowForm form;
    form.context = number;
    form.look = look;
    form.imageController.SetContext(*NumShowSettting::instance(), look, number, needSymbol);
    // The glyphs must be set before this, since the search needs the number's size. The number is
    // added to shown_ afterwards, so that it doesn't avoid itself.
    form.worldPos = FreePlaceAt(worldPos, form);
    shown_.push_back(form);
}

// Paints critical hits last, so that other numbers don't cover them.
void NumberShowManager::Paint(Painter& painter, const RecordPainter::Projection& projection) const {
    if (shown_.empty()) return;
    const NumShowSettting& setting = *NumShowSettting::instance();
    for (const bool isCrit : {false, true}) {
        for (const NumShowForm& form : shown_) {
            const auto place = form.look.isCrit == isCrit ? projection.PlaceOf(form.worldPos, 2 * form.look.size) : std::nullopt;
            if (!place) continue;
            // The rise is added after the projection, in drawing units, so it doesn't depend on
            // the distance from the camera.
            const Vec2 centre = place->point + Vec2(0, setting.riseCurve.Evaluate(form.age));
            // Where AlphaBesideHero is 0, a number keeps a quarter of its opacity; where it is 1,
            // it keeps all.
            const float opacity = form.look.isOfHero ? 1 : Lerp(alphaOverHero, 1.f, projection.AlphaBesideHero(centre));
            painter.SetColour(
                form.look.color.WithAlpha(form.look.color.a * opacity * setting.alphaCurve.Evaluate(form.look.lifeTime - form.age)));
            form.imageController.Paint(painter, centre, form.look.size / drawnGlyphSize * setting.sizeCurve.Evaluate(form.age), form.age);
        }
    }
}

}  // namespace tallivar
