// All that the pilot learns of the game passes here, and it must be on the screen: no minds, no hidden timers, no wave table.
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Layers.h"
#include "engine/core/Math.h"
#include "engine/core/NameHash.h"
#include "engine/core/The.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/render/Camera.h"
#include "engine/render/Visual.h"
#include "engine/render/effects/GroundSign.h"
#include "engine/render/stage/Culling.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/assets/AssetPool.h"
#include "game/assets/Loan.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/kinds/BlackHoleProjectile.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/props/ActivePropBase.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/VSTimer.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/run/registries/VSProjectileController.h"
#include "game/run/waves/SurvivalTide.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/battle/cards/ComEnhanceSlot.h"
#include "game/ui/battle/shop/ComShopCommodityEnhance.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/world/loaders/GameplayRewardPrefabLoadManager.h"
#include "game/world/loaders/SkillEntityLoadManager.h"
#include "game/world/pickups/BeInteractiveForTake.h"
#include "game/world/pickups/EnhanceItem.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "tests/screens/run/pilot/Glance.h"

namespace tallivar {

namespace {

// World y is height, so the ground plane is x and z, and a world z becomes the y of a Vec2 from
// here on.
Vec2 OnGround(Vec3 place) { return {place.x, place.z}; }

// The view point runs from 0 to 1 across the picture, with the depth in z. A depth of 0 or less
// lies behind the camera and must be refused first, as such a point can still project into the
// range. Only the thing's own place is tested, not its size. Needs a main camera, which TakeGlance
// checks before it calls any of the functions that come here.
bool IsInPicture(Vec3 place) {
    const Vec3 point = Camera::Main()->WorldToView(place);
    return point.z > 0 && point.x >= 0 && point.x <= 1 && point.y >= -0.1f && point.y <= 1;  // what stands just below shows its head
}

// Differs from one life of a pooled thing to the next.
template <class Pooled>
std::uint64_t LifeOf(const Pooled& thing) {
    // The shift binds tighter than the xor, so the loan number fills the low 24 bits: id 5 on loan
    // 3 gives 5 * 16777216 + 3 = 83886083. The pilot pairs movers of two glances by this number,
    // so a reused object doesn't inherit a velocity from where its last life ended.
    return thing.Id() << 24 ^ thing.LoanNumber();
}

// A manager that the hero lacks reads as a range of 0 or as "not ready", while the motor and the
// status are taken for granted. Ready means both off cooldown and affordable.
Glance::Hero SeeHero(const CharacterTotalController& hero) {
    HAtkSkillBase* special = hero.hAtkManager ? hero.hAtkManager->hAtkBase.get() : nullptr;
    const auto isPropReady = [&](size_t place) {
        // The hero may carry fewer than two props: with one in the list, place 1 is simply not
        // ready.
        if (!hero.activePropManager || place >= hero.activePropManager->ActivePropList().size()) return false;
        ActivePropBase& prop = *hero.activePropManager->ActivePropList()[place];
        return !prop.IsCD() && prop.CanAffordUse();
    };
    return {.place = OnGround(hero.Position()),
            .radius = hero.Radius(),
            .speed = hero.Motor()->MaxMoveSpeed(),
            .range = hero.castProjectileManager ? hero.castProjectileManager->ATKRange() : 0,
            .health = hero.status->HPRATE(),
            .canDodge = hero.dodgeManager && hero.dodgeManager->CanSpendOne(),
            .hasSpecial = special && !special->IsSkillCD() && special->CanAffordUseSkill(),
            .hasProp = {isPropReady(0), isPropReady(1)}};
}

void SeeCreatures(const BattleSession& run, Glance& glance) {
    for (const CharacterTotalController* enemy : run.Total->Enemies()) {
        // The dead, the hidden and those outside the picture are left out, as a player couldn't
        // see them either.
        if (enemy->IsDead() || enemy->status->isHide || !IsInPicture(enemy->Position())) continue;
        const StateMachine* figure = enemy->Animator();
        // The empty braces are the velocity, which Pilot::Look fills in from the glance before. A
        // blow shows only while the main animation state is the one named Attack, so a creature
        // without an animator never shows one.
        glance.creatures.push_back({{LifeOf(*enemy), OnGround(enemy->Position()), {}, enemy->Radius()},
                                    enemy->HasTag(EntityTag::HighLevel),
                                    figure && figure->Main().name == NameHash("Attack")});
    }
}

void SeeShots(const BattleSession& run, Glance& glance) {
    for (const Ref<ProjectileBase>& shot : run.Projectile->Projectiles()) {
        // The reference and the owner can both be empty, so they are tested before the tag is
        // read. A shot whose owner is gone is therefore not seen.
        if (!shot || !shot->ownerTotal || !shot->ownerTotal->HasTag(EntityTag::Enemy) || !IsInPicture(shot->GetObject().Position()))
            continue;
        // A whirl counts as a pull and not as a shot to dodge. The glance has room for one pull,
        // so with several in the picture the last in the list stays.
        if (const auto* whirl = dynamic_cast<const BlackHoleProjectile*>(shot.Get())) {
            glance.pull = {OnGround(shot->GetObject().Position()), whirl->pullSpeed};
            continue;
        }
        // The radius is half the depth of the world bounds, so bounds 0.8 deep give 0.4. A shot
        // without a collider gets 0.3.
        const Collider* body = shot->Get<Collider>();
        glance.shots.push_back({LifeOf(*shot), OnGround(shot->GetObject().Position()), {}, body ? body->WorldBounds().Size().z / 2 : 0.3f});
    }
}

// What flies is a shot, and what lies still and hurts is dangerous ground.
void SeeSkillEntity(const SkillEntityBase& entity, Glance& glance) {
    BattleObjectTrigger* volume = entity.ValidTrigger();
    const Vec3 place = entity.GetObject().Position();
    // A volume that is switched off can't hurt yet or any more, and one cast by the hero's side is
    // no threat, so neither is noted.
    if (!volume || !volume->IsActiveAndEnabled() || !entity.Caster() || !entity.Caster()->HasTag(EntityTag::Enemy) || !IsInPicture(place))
        return;
    const float radius = volume->GetCollier()->WorldBounds().Size().z / 2;
    // A gravity motor is the mark of a thing that flies. Without one, the volume must carry a
    // damage component to count; an entity with neither is left out.
    if (entity.Get<GravityMotor>()) {
        glance.shots.push_back({LifeOf(entity), OnGround(place), {}, radius});
    } else if (volume->Get<DamageBattleComponent>()) {
        // Angle and width keep their defaults of 360 and 0, which Warning::Covers reads as a full
        // circle.
        glance.warnings.push_back({.place = OnGround(place), .reach = radius});
    }
}

void SeeSkillEntities(Glance& glance) {
    for (const auto& pool : SkillEntityLoadManager::instance()->AssetCache()) {
        for (const auto& object : pool->ActiveObjects()) {
            // Pools can hold objects without a skill entity on them, and those are passed over.
            if (const auto* entity = object->Get<SkillEntityBase>()) SeeSkillEntity(*entity, glance);
        }
    }
}

Glance::Warning SeeWarning(const GroundSign& sign) {
    const SceneObject& object = sign.GetObject();
    // The scale goes through OnGround too, so scale.y below is the object's z scale.
    const Vec2 place = OnGround(object.Position()), scale = OnGround(object.Scale());
    // The width stays 0, which is what tells Covers to test a sector. A radius of 2 with an x
    // scale of 1.5 reaches 3.
    if (sign.shape == GroundSign::Shape::Sector) return {place, Normalised(OnGround(object.Forward())), sign.radius * scale.x, sign.angle};
    // A lane runs along the object's right, not its forward, so length goes with the x scale and
    // width with the z scale. Length 4 and width 1 at scale (2, 3) make a lane 8 long and 3 wide.
    return {
        .place = place, .direction = Normalised(OnGround(object.Right())), .reach = sign.length * scale.x, .width = sign.width * scale.y};
}

void SeeGround(const BattleSession& run, Glance& glance) {
    for (const auto& pool : GameplayRewardPrefabLoadManager::instance()->AssetCache()) {
        for (const auto& sign : pool->ActiveObjects()) {
            if (IsInPicture(sign->Position())) glance.signs.push_back(OnGround(sign->Position()));
        }
    }
    for (const Loan<BeInteractiveForTake>& pickup : run.Reward->RewardList()) {
        if (!pickup || !IsInPicture(pickup->GetObject().Position())) continue;
        // Only an EnhanceItem is marked as a gift, and the pilot presses its button for gifts
        // alone.
        glance.pickups.push_back({OnGround(pickup->GetObject().Position()), dynamic_cast<EnhanceItem*>(pickup.Get()) != nullptr});
    }
    // Signs on the ground are found among all the visuals known to culling, whoever drew them.
    // IsSeen takes the place of IsInPicture here, and the layer is compared first so that few
    // visuals need the cast.
    for (const Visual* visual : The<Culling>().Visuals()) {
        const auto* sign = visual->layer == DrawLayer::Ground && visual->IsSeen() ? dynamic_cast<const GroundSign*>(visual) : nullptr;
        // What the hero does is drawn in cold colours.
        if (sign && sign->colour.r >= sign->colour.b) glance.warnings.push_back(SeeWarning(*sign));
    }
}

void SeeRoom(const RoomCreateForm& room, Vec3 around, Glance& glance) {
    constexpr float halfWall = 0.5f, worthMinding = 6;
    // The envelope is drawn in by half a metre on each side, so one from -10 to 10 leaves a floor
    // from -9.5 to 9.5.
    glance.floorMin = OnGround(room.RoomEnvelope().min) + halfWall;
    glance.floorMax = OnGround(room.RoomEnvelope().max) - halfWall;

    std::vector<Collider*> props;
    // Only barriers that touch a sphere of 6 metres around the hero are noted, so the list changes
    // as the hero moves.
    Physics::OverlapAll(PlacedShape::Sphere(around, worthMinding), props, LayerMask::Named({"BarrierMain"}));
    for (const Collider* prop : props) {
        const PlacedShape shape = prop->Placed();
        const Vec2 centre = OnGround(shape.centre);
        // A box becomes a line along its z axis, with half its x size as the radius. Unturned at
        // the origin, with halves of 0.5 in x and 2 in z, it runs from (0, -2) to (0, 2) with
        // radius 0.5, so its round ends reach a little past the box. Any other shape has a line of
        // no length, which makes a circle.
        const Vec2 half = shape.isBox ? OnGround(shape.axes[2]) * shape.half.z : Vec2(0);
        glance.obstacles.push_back({centre - half, centre + half, shape.isBox ? shape.half.x : shape.radius});
    }
    // The clock stays empty unless a tide is running, and the pilot takes its presence to mean
    // that there is a tide to leave.
    if (room.survivalTide && room.survivalTide->running) glance.tideClock = room.survivalTide->CurrentTime();
}

std::vector<std::string> TextsOn(const SceneObject& object) {
    std::vector<std::string> texts;
    // Labels that are switched off or faded out entirely by their groups are skipped, since a
    // player couldn't read them.
    for (const Label* label : object.AllInChildren<Label>()) {
        if (label->IsActiveAndEnabled() && Group::AlphaOf(label->GetObject()) > 0) texts.emplace_back(label->PlainText());
    }
    return texts;
}

std::optional<Glance::Card> SeeCard(const SceneObject& object) {
    const auto* card = object.Get<ComEnhanceDes>();
    const auto* slot = object.Get<ComEnhanceSlot>();
    // A full card is preferred to a slot. An object with neither, or with nothing bound to it,
    // gives no card.
    const BaseEnhanceTemplate* shown = card ? card->BindEnhance().get() : slot ? slot->BindingEnhance().get() : nullptr;
    if (!shown) return std::nullopt;

    const auto* offer = object.Get<ComShopCommodityEnhance>();
    // The card has its own count of the owned level; for a slot the enhancement itself is asked.
    const int ownedLevel = card ? card->OwnedLevel() : shown->CurrentEnhanceLevel();
    // Without a shop offer on the same object nothing is affordable, and the shade over a dear
    // price rules it out as well. Owned in full needs a level above 0, so a thing not owned isn't
    // full even where the limit is 0: level 3 of 3 is full, 0 of 0 is not.
    return Glance::Card{.quality = shown->Quality(),
                        .series = static_cast<int>(shown->Define()->seriesType),
                        .ownedLevel = ownedLevel,
                        .isModule = shown->IsModule(),
                        .isAffordable = offer && offer->IsForSale() && !offer->dearShade->IsActive(),
                        .isOwnedInFull = ownedLevel > 0 && ownedLevel >= shown->Define()->enhanceLevelLimit};
}

Glance::Window SeeWindow(const KeshWindow& window) {
    // typeid looks through the reference to the window's real class, and that name is what the
    // PILOT_WINDOW routines are looked up by.
    Glance::Window seen{.name = std::string(NameOf(typeid(window)))};
    const SceneObject* root = window.Asset();
    // A window whose asset isn't there yet is still reported by name, with no texts or elements.
    if (!root) return seen;
    seen.texts = TextsOn(*root);
    for (const Selectable* element : root->AllInChildren<Selectable>()) {
        // Elements that can't be used are listed too, marked as not usable, so a routine must
        // check that itself.
        seen.elements.push_back({element->ObjectName(), TextsOn(element->GetObject()), element->GetRect().ScreenBox().Centre(),
                                 element->Interactable(), element == SelectFormsManager::CurrentSelect(), SeeCard(element->GetObject())});
    }
    return seen;
}

}  // namespace

// The interface is read first, as it exists without a run. The hero stays empty unless run, hero,
// room and camera are all there, and Pilot::Fight makes no decision without one. The steps after
// that only add to the glance, and several add to the same lists, so none may clear them.
Glance TakeGlance() {
    Glance glance{.frame = Time::Frame()};
    const WindowManager& windows = *Visitor::Window();
    glance.topWindowName = windows.TopWindowName();
    // The window in charge is asked for only when something blocks the input; otherwise the hero
    // has the controls and the window stays empty.
    if (windows.HasInputBlocker()) glance.window = SeeWindow(*windows.WindowInCharge());

    const BattleSession* run = VSBattleManager::CurrentSession();
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    const RoomCreateForm* room = VSBattleManager::currentRoom();
    // Filled in before the early return, so that the pilot's standstill alarm has a clock even
    // when the room can't be seen.
    if (run) glance.runClock = run->Timer->TotalTime();
    if (!run || !hero || !room || !Camera::Main()) return glance;

    glance.hero = SeeHero(*hero);
    SeeCreatures(*run, glance);
    SeeShots(*run, glance);
    SeeSkillEntities(glance);
    SeeGround(*run, glance);
    SeeRoom(*room, hero->Position(), glance);
    return glance;
}

}  // namespace tallivar
