#include "game/run/registries/VSFollowerController.h"

#include <algorithm>

#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/SimplePool.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

void VSFollowerController::Grant::Apply(const Follower& follower, bool isOn) const {
    if (!follower.life || (enhance && enhance != follower.enhance)) return;
    FloatNumeric* numeric = follower.total->status->GetStatusByType(type);
    if (!numeric) return;
    isOn ? numeric->AddModifier(*modifier) : void(numeric->RemoveModifier(*modifier));
    numeric->Calculation();
}

// ---- Followers

void VSFollowerController::AddFollower(CharacterTotalController& total, const BaseEnhanceTemplate* enhance) {
    if (Find(&total)) return;
    const Follower follower{static_cast<int>(FollowersOf(enhance).size()), total, enhance, total};
    followerList_.push_back(follower);
    for (const Grant& grant : grants_) grant.Apply(follower, true);
    // Cleans up at once, because the pool may reuse the character within the same frame.
    total.onDespawn.Add(this, [this, follower] { Dismiss(follower); });
}

// Cleans up after a follower that has returned to its pool.
void VSFollowerController::Dismiss(const Follower& follower) {
    if (!follower.total) return;
    CharacterTotalController::RemoveTotalDic(*follower.total);
    follower.total->ResetStatus();
}

const Follower* VSFollowerController::Find(const CharacterTotalController* total) const {
    const auto found = std::ranges::find_if(followerList_, [&](const Follower& follower) { return total && follower.life == total; });
    return found == followerList_.end() ? nullptr : &*found;
}

std::vector<Follower> VSFollowerController::FollowersOf(const BaseEnhanceTemplate* enhance) const {
    std::vector<Follower> followers;
    std::ranges::copy_if(followerList_, std::back_inserter(followers),
                         [&](const Follower& one) { return one.life && one.enhance == enhance; });
    return followers;
}

template <class Question>
void VSFollowerController::RemoveFollowersIf(Question question) {
    for (const Follower& follower : std::vector(followerList_)) {
        if (follower.life && question(follower)) follower.total->Despawn();
    }
    std::erase_if(followerList_, question);
}

void VSFollowerController::RemoveFollower(const CharacterTotalController& total) {
    RemoveFollowersIf([&](const Follower& follower) { return follower.total == &total; });
}

void VSFollowerController::RemoveFollower(const BaseEnhanceTemplate* enhance) {
    RemoveFollowersIf([&](const Follower& follower) { return follower.enhance == enhance; });
}

void VSFollowerController::TeleportFollowersToMainTotal() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    for (const Follower& follower : followerList_) {
        if (hero && follower.life) follower.total->GetObject().SetPosition(GetRandomPos(hero->Position(), 1));
    }
}

// ---- Modifiers

void VSFollowerController::AddAttributeModifier(CharacterStatusType type, FloatModifier& modifier, const BaseEnhanceTemplate* enhance) {
    const Grant grant{type, &modifier, enhance};
    grants_.push_back(grant);
    for (const Follower& follower : followerList_) grant.Apply(follower, true);
}

template <class Question>
void VSFollowerController::RemoveGrantsIf(Question question) {
    std::erase_if(grants_, [&](const Grant& grant) {
        if (!question(grant)) return false;
        for (const Follower& follower : followerList_) grant.Apply(follower, false);
        return true;
    });
}

void VSFollowerController::RemoveAttributeModifier(CharacterStatusType type, FloatModifier& modifier) {
    RemoveGrantsIf([&](const Grant& grant) { return grant.type == type && grant.modifier == &modifier; });
}

void VSFollowerController::RemoveEnhanceAttributeModifer(const BaseEnhanceTemplate* enhance) {
    RemoveGrantsIf([&](const Grant& grant) { return enhance && grant.enhance == enhance; });
}

void VSFollowerController::RecalculateFollowerStatus(CharacterStatusType type) {
    for (const Follower& follower : followerList_) {
        if (FloatNumeric* numeric = follower.life ? follower.total->status->GetStatusByType(type) : nullptr) {
            numeric->AddRefreshDirty();
            numeric->Calculation();
        }
    }
}

// ---- Ticking and resetting

// Works on a copy of the list, because a tick can add and remove followers.
void VSFollowerController::TickAll(void (CharacterTotalController::*tick)()) {
    Scratch<Loan<CharacterTotalController>> lives;
    for (const Follower& follower : followerList_) lives->push_back(follower.life);
    for (const Loan<CharacterTotalController>& life : lives) {
        if (life) (life.Get()->*tick)();
    }
}

void VSFollowerController::HandleUpdate() { TickAll(&CharacterTotalController::LogicUpdate); }
void VSFollowerController::HandleFixedUpdate() { TickAll(&CharacterTotalController::PhysicUpdate); }

void VSFollowerController::HandleLateUpdate() {
    std::erase_if(followerList_, [](const Follower& follower) { return !follower.life; });
}

void VSFollowerController::Reset() {
    RemoveFollowersIf([](const Follower&) { return true; });
}

void VSFollowerController::HardReset() {
    Reset();
    grants_.clear();
}

}  // namespace tallivar
