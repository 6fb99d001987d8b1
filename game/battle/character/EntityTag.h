#pragma once

#include <cstdint>
#include <initializer_list>
#include <span>
#include <vector>

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// What kind of thing an entity is. Volumes and searches choose their targets by these.
enum class EntityTag {
    Player,
    Enemy,
    SkillEntity,
    NPC,
    Item,
    AutoFear,
    Projectile,
    Elite,
    Follower,
    BeBroken,
    Neutral,
    Ground,
    LowLevel,
    MiddleLevel,
    HighLevel,
    Wall,
    LeftWall,
    UpWall,
    DownWall,
    RightWall,
    Eternal
};
ENUM_NAMES(EntityTag, Player, Enemy, SkillEntity, NPC, Item, AutoFear, Projectile, Elite, Follower, BeBroken, Neutral, Ground, LowLevel,
           MiddleLevel, HighLevel, Wall, LeftWall, UpWall, DownWall, RightWall, Eternal);

// Tag n is bit n. A value of 64 or above has no bit and never matches.
using EntityTagMask = std::uint64_t;
inline constexpr int entityTagBits = 64;
constexpr EntityTagMask MaskOf(EntityTag tag) {
    return static_cast<unsigned>(tag) < entityTagBits ? EntityTagMask{1} << static_cast<unsigned>(tag) : 0;
}

// Tags in the order they were added, each once, that also answer as a mask. In files it is a list of names.
class EntityTagList {
public:
    EntityTagList() = default;
    EntityTagList(std::initializer_list<EntityTag> tags) {
        for (const EntityTag tag : tags) Add(tag);
    }

    EntityTagMask Mask() const { return mask_; }
    bool Has(EntityTag tag) const { return mask_ & MaskOf(tag); }
    bool HasAny(const EntityTagList& others) const { return mask_ & others.mask_; }
    bool HasAll(const EntityTagList& others) const { return (mask_ & others.mask_) == others.mask_; }
    bool operator==(const EntityTagList&) const = default;

    void Add(EntityTag tag) {
        if (!Has(tag)) tags_.push_back(tag);
        mask_ |= MaskOf(tag);
    }
    void Add(const EntityTagList& others) {
        for (const EntityTag tag : others) Add(tag);
    }
    void Remove(EntityTag tag) {
        std::erase(tags_, tag);
        mask_ &= ~MaskOf(tag);
    }

    // The standard container interface, for loops, spans and described fields
    using value_type = EntityTag;
    const EntityTag* begin() const { return tags_.data(); }
    const EntityTag* end() const { return tags_.data() + tags_.size(); }
    size_t size() const { return tags_.size(); }
    bool empty() const { return tags_.empty(); }
    void insert(const EntityTag*, EntityTag tag) { Add(tag); }
    void clear() {
        tags_.clear();
        mask_ = 0;
    }

private:
    std::vector<EntityTag> tags_;
    EntityTagMask mask_ = 0;
};

// A component that carries tags: a character, a projectile, a skill entity.
class IGameEntity {
public:
    virtual const EntityTagList& EntityTags() const = 0;

protected:
    ~IGameEntity() = default;
};

}  // namespace tallivar
