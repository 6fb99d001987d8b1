/*
 * Plays copies of the effect originals that a character's template carries. ReleaseFX finds the
 * original by its key, borrows a copy from the pool of that original, puts it where the original
 * is and starts the effect on it. The pools are shared by all characters and keyed by the
 * original's id, and a copy goes back when its effect raises onDespawn. OnDestroyed drops the
 * pools whose originals lie on the destroyed character.
 */
#include "game/battle/character/looks/CharacterFXManager.h"

#include <algorithm>
#include <map>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "game/assets/AssetPool.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/presentation/effects/FXBase.h"

namespace tallivar {
namespace {

// A pool for each effect on a character. Unused copies are kept below a root object that survives scene changes.
class CharacterEffectPools {
public:
    AssetPool& Of(const SceneObject& original) {
        // The root must exist before the first pool, because each pool is constructed with it.
        if (!parent_) {
            parent_ = SceneObject::Make("Cacha-CharacterFXManager");
            Scenes::Keep(*parent_);
        }
        // Builds a pool only for an id that has none yet. A std::map doesn't move its entries when
        // others are added, so the reference that ReleaseFX keeps in its listener stays usable.
        return pools_.try_emplace(original.Id(), original, *parent_).first->second;
    }

    // Removes a pool. Copies that are still playing are destroyed when they end.
    void Drop(const SceneObject& original) {
        // Taking the entry out of the map first means that `Of` can't return this pool any more
        // while it is being released.
        auto dropped = pools_.extract(original.Id());
        if (dropped) dropped.mapped().Release();
    }

private:
    std::map<ObjectId, AssetPool> pools_;
    Ref<SceneObject> parent_;
};

}  // namespace

void FXCmd::Describe(Fields<FXCmd>& f) {
    f("key", &FXCmd::key);
    f("fxGo", &FXCmd::fxGo);
}

void CharacterFXManager::Describe(Fields<CharacterFXManager>& f) {
    f("fxCmdList", &CharacterFXManager::fxCmdList);
    f.Operation("ReleaseFX", &CharacterFXManager::ReleaseFX);
}
REGISTER(CharacterFXManager);

SceneObject* CharacterFXManager::FindFXGo(std::string_view key) const {
    const auto found = std::ranges::find(fxCmdList, key, &FXCmd::key);
    return found == fxCmdList.end() ? nullptr : found->fxGo.Get();
}

SceneObject* CharacterFXManager::ReleaseFX(std::string_view key, bool isAttachment) {
    const SceneObject* original = FindFXGo(key);
    if (!original) return nullptr;
    AssetPool& pool = The<CharacterEffectPools>().Of(*original);
    SceneObject* copy = pool.Lend(key, {});
    if (!copy) return nullptr;

    // The parent comes first, so that the position, rotation and scale below are set under the
    // final parent.
    if (isAttachment) copy->SetParent(original->Parent());
    copy->SetPosition(original->Position());
    copy->SetRotation(original->Rotation());
    copy->SetScale(original->Scale());
    FXBase* effect = copy->InChildren<FXBase>();
    if (!effect) return copy;

    // The pool only listens to effects on the copy's root, so other effects are connected here.
    if (&effect->GetObject() != copy) {
        // A pooled copy keeps its listeners. Without this, each reuse would add one more, and the
        // copy would be taken back several times.
        effect->onDespawn.RemoveAll();
        effect->onDespawn.Add(&pool, [&pool, copy] { pool.TakeBack(*copy); });
    }
    effect->Init();
    effect->Release(original->Position(), original->Scale(), original->Rotation(), {FXArgument(Ref<Component>(total))});
    return copy;
}

void CharacterFXManager::OnDestroyed() {
    auto* pools = TheIfAny<CharacterEffectPools>();
    const SceneObject& character = total ? total->GetObject() : GetObject();
    for (const FXCmd& command : fxCmdList) {
        // An original outside this character is skipped, since other characters may still play
        // from its pool.
        if (pools && command.fxGo && command.fxGo->IsWithin(character)) pools->Drop(*command.fxGo);
    }
}

}  // namespace tallivar
