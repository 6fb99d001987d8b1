#pragma once

#include <cstdint>
#include <initializer_list>
#include <span>
#include <vector>

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The kinds of entities. Attack volumes and searches select their targets by these tags.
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

// A set of tags as bits: tag n is bit n. Values of 64 and above have no bit and never match.
using EntityTagMask = std::uint64_t;
inline constexpr int entityTagBits = 64;
constexpr EntityTagMask MaskOf(EntityTag tag) {
    return static_cast<unsigned>(tag) < entityTagBits ? EntityTagMask{1} << static_cast<unsigned>(tag) : 0;
}

// A list of unique tags in the order in which they were added, with a bit mask for quick checks. In files it is a list of names.
class EntityTagList {
public:
    EntityTagList() = default;
    EntityTagList(std::initializer_list<EntityTag> tags) {
        for (const EntityTag tag : tags) Add(tag);
    }

    EntityTagMask Mask() const { return mask_; }
    bool Has(EntityTag tag) const { return mask_ & MaskOf(tag); }
    bool HasAny(const EntityTagList& others) const { return mask_ & others.mask_; }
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

    // The interface of a standard container, for loops, spans and described fields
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

// A component with tags: a character, a projectile or a skill entity.
class IGameEntity {
public:
    virtual const EntityTagList& EntityTags() const = 0;

protected:
    ~IGameEntity() = default;
};

}  // namespace tallivar
