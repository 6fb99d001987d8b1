// Actions that fire projectiles in straight lines and arcs, one or several side by side, on behalf of the rule's unit. Also copies
// projectiles.
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/actions/Shot.h"
#include "game/common/RandomValues.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/world/loaders/ProjectileLoadManager.h"

namespace tallivar::rules {
namespace {

// Rounds up with a probability equal to the fraction, otherwise down. Without a fraction no random number is drawn.
int WholeByChance(float number) {
    const int whole = FloorToInt(number);
    const float rest = number - static_cast<float>(whole);
    return rest > 0 && Range(0.f, 1.f) < rest ? whole + 1 : whole;
}

// Fires several projectiles side by side. The owner's `split` attribute adds more, but only if the projectile is a Bullet.
class Fan {
public:
    Fan(const EventRecord& event, int count)
        : event_(event),
          count_(count),
          size_(count + WholeByChance(StatusOf(event.currenTotal.Get()).FinalValue(CharacterStatusType::split))) {}

    // Calls `launch` for each shot with its index and its offset from the middle in steps: -1, 0, 1, or -0.5, 0.5.
    template <class Launch>
    void Fire(const std::string& name, const Launch& launch) {
        for (int index = 0; index < size_; ++index) {
            Shot shot(event_, name);
            if (!shot->HasTag(ProjectileTag::Bullet)) size_ = count_;
            launch(shot, index, static_cast<float>(index) - static_cast<float>(size_ - 1) / 2);
            shot.Announce(event_);
        }
    }

private:
    EventRecord event_;
    int count_, size_;
};

Vec3 FannedOut(Vec3 direction, float angle) { return RotateAroundYAxis(RemoveY(direction), -angle); }

float AngleOrDefault(float angle) { return angle > 0 ? angle : TallivarGameConfigSetting::instance()->splitAngelOffset; }

// Fires projectiles in straight lines. `line` holds their common position, lifetime and speed.
void FireStraight(Fan& fan, const std::string& name, MoveRecord line, float damage, Vec3 direction, float step) {
    fan.Fire(name, [&](Shot& shot, int, float place) {
        line.Direction = Normalised(FannedOut(direction, place * step));
        shot.Prepare(damage, line.lifeTime);
        shot.Aim(line.Direction);
        shot.Move(line);
    });
}

MoveRecord ReadLine(const In<Position>& pos, const In<float>& lifeTime, const In<float>& speed) {
    MoveRecord line{.Position = pos()};
    line.lifeTime = lifeTime();
    line.Speed = speed();
    return line;
}

}  // namespace

ACTION(CreateLineProjectile, "投射物", "创建直线运动投射物", Constant<ProjectileName> projectile, In<Position> pos, In<float> lifeTime,
       In<float> speed, In<float> damageValue, In<Direction> direction) {
    const MoveRecord line = ReadLine(pos, lifeTime, speed);
    const float damage = damageValue();
    const Vec3 way = direction();
    Fan fan(event, 1);
    FireStraight(fan, projectile(), line, damage, way, AngleOrDefault(0));
}

ACTION(CreateMultiLineFixedAngleProjectile, "投射物", "创建多个固定角度间隔的直线运动投射物", In<int> num,
       Constant<ProjectileName> projectile, In<Position> pos, In<float> lifeTime, In<float> speed, In<float> damageValue,
       In<Direction> direction, In<float> betweenAngle) {
    Fan fan(event, num());
    const MoveRecord line = ReadLine(pos, lifeTime, speed);
    const float damage = damageValue();
    const Vec3 way = direction();
    FireStraight(fan, projectile(), line, damage, way, AngleOrDefault(betweenAngle()));
}

ACTION(CreateMultiProjectile, "", "", Constant<ProjectileName> projectile, In<int> num, In<float> betweenAngle, In<MoveSettings> moveData,
       In<float> damage) {
    const MoveRecord pattern = moveData();
    Fan fan(event, num());
    const float step = AngleOrDefault(betweenAngle()), damageValue = damage();
    fan.Fire(projectile(), [&](Shot& shot, int index, float place) {
        MoveRecord move = pattern;
        move.Direction = FannedOut(pattern.Direction, place * step);
        move.index = static_cast<float>(index);
        shot.Prepare(damageValue, longFlight);
        if (!move.startRotationNotCombieToDirection) shot->Aim(move.Direction);
        shot.Move(move);
    });
}

ACTION(CreateParabolicProjectile, "投射物", "创建一个投射物", Constant<ProjectileName> projectile, Maybe<MoveSettings> moveData,
       Maybe<RotateSettings> rotateData, In<float> damage) {
    constexpr float step = 10;
    MoveRecord move = moveData.Or({.Direction = {1, 0, 0}});
    ProjectileComponent_RotateData rotate = rotateData.Or({.rotateVec = move.Direction});
    if (rotate.rotateVec.x * rotate.flipVec.x < 0) rotate.flipVec = -rotate.flipVec;
    const float damageValue = damage();

    Fan(event, 1).Fire(projectile(), [&](Shot& shot, int, float place) {
        move.paraAngleOffset = place * step;
        move.Direction = FannedOut(rotate.rotateVec, move.paraAngleOffset);
        shot.Prepare(damageValue, longFlight);
        if (!move.startRotationNotCombieToDirection) shot->Aim(move.Direction);
        if (moveData) shot.Move(move);
        if (rotateData) shot->ComponentManager().InitRotateComponent(rotate);
    });
}

// The copy continues the movement of the original from another position.
ACTION(CopyProjectile, "投射物", "复制投射物到目标位置", In<Projectile> projectile, In<Position> position) {
    const Loan<ProjectileBase> source = Present(projectile());
    const Vec3 place = position();
    if (!source) return;
    ProjectileBase& copy = ProjectileLoadManager::instance()->CopyObject(source->GetObject()).Need<ProjectileBase>();
    copy.FromEnhanceTemplate = source->FromEnhanceTemplate;
    copy.StopParticleSystems(true);
    copy.GetObject().SetPosition(place);
    copy.Init(source->ownerTotal ? FindTotalManager::Instance()->GetTotalReference(*source->ownerTotal) : nullptr);
    copy.PlayParticleSystems();
}

}  // namespace tallivar::rules
