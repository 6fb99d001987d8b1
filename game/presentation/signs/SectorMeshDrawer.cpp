/*
 * Lends sector warnings from a pool, lets their time run and ends them. `CreateAtWorldPosition`
 * borrows an object, places it and calls `Init`, which registers the drawer with the
 * `UpdateRunner`. `HandleUpdate` then advances `timer`, from which the base class fills the sign,
 * until `Dispose` unregisters the drawer and raises `onDespawn`. `disposed_` is false only between
 * `Init` and `Dispose`, so a warning ends once, whichever way leads there first.
 */
#include "game/presentation/signs/SectorMeshDrawer.h"

#include <memory>

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/render/effects/GroundSign.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/assets/AssetPool.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {
namespace {

// The pool of sectors, and the parent of the unused ones.
class SectorPool {
public:
    SectorMeshDrawer* Lend() {
        const TallivarGameConfigSetting* setting = TallivarGameConfigSetting::instance();
        if (!setting->SectorForm) return nullptr;
        if (!home_) {
            home_ = SceneObject::Make(name);
            Scenes::Keep(*home_);
            pool_ = std::make_unique<AssetPool>(setting->SectorForm, *home_);
        }
        SceneObject* object = pool_->Lend(name, {});
        return object ? &object->GetOrAdd<SectorMeshDrawer>() : nullptr;
    }

    void DisposeAll() {
        if (!pool_) return;
        // Loops over a copy, because ending a warning raises `onDespawn`, which may change the
        // pool's own list.
        for (const Ref<SceneObject>& object : std::vector(pool_->ActiveObjects())) {
            if (object) object->Need<SectorMeshDrawer>().Dispose(false);
        }
    }

private:
    static constexpr const char* name = "SectorMesh";

    Ref<SceneObject> home_;
    std::unique_ptr<AssetPool> pool_;
};

}  // namespace

void SectorMeshDrawer::Describe(Fields<SectorMeshDrawer>& f) {
    f("radius", &SectorMeshDrawer::radius);
    f("angle", &SectorMeshDrawer::angle);
}
REGISTER(SectorMeshDrawer);

SectorMeshDrawer* SectorMeshDrawer::CreateAtWorldPosition(Vec3 position, Vec3 dir, float radius, float angle, float duration,
                                                          std::function<void()> onComplete) {
    SectorMeshDrawer* drawer = The<SectorPool>().Lend();
    if (!drawer) return nullptr;

    drawer->GetObject().SetPosition(position);
    drawer->GetObject().SetRotation(LookRotation(dir));
    // Both values must be set before `Init`, which copies them to the sign.
    drawer->radius = radius;
    drawer->angle = angle;
    drawer->Init(duration, std::move(onComplete));
    return drawer;
}

void SectorMeshDrawer::DisposeAll() { The<SectorPool>().DisposeAll(); }

void SectorMeshDrawer::Init(float duration, std::function<void()> onEndCallback) {
    GetObject().SetLocalScale(Vec3(1));
    Sign().radius = radius;
    Sign().angle = angle;
    Restart(duration);
    onComplete_ = std::move(onEndCallback);
    disposed_ = false;
    if (UpdateRunner* runner = UpdateRunner::instance()) runner->AddUpdateable(this);
}

void SectorMeshDrawer::HandleUpdate(float deltaTime) {
    if (!GetObject().IsActive()) return;
    timer += deltaTime;
    // The tolerance keeps rounding errors in the summed frame times from delaying the end by a
    // frame.
    if (timer + Time::tolerance >= lifeTime) Dispose(true);
}

void SectorMeshDrawer::Dispose(bool callback) {
    // The flag is set before anything else, so a callback that calls `Dispose` again changes
    // nothing.
    if (std::exchange(disposed_, true)) return;
    CancelCalls();
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    // The function is taken out of the member even if it isn't called, so that what it captured is
    // released and no later ending can call it.
    if (const std::function<void()> complete = std::exchange(onComplete_, nullptr); callback && complete) complete();
    timer = 0;
    onDespawn.Raise();
    if (ID().empty()) GetObject().SetActive(false);
}

// The object that carries it was deactivated. The tree must not change inside this hook, so it ends a frame later.
void SectorMeshDrawer::OnDisabled() {
    // The test keeps a deactivation that `Dispose` itself causes from scheduling another ending.
    if (!disposed_) Call(&SectorMeshDrawer::DisposeQuietly, 0);
}

}  // namespace tallivar
