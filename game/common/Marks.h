#pragma once

// What a described field's text stands for, so that the content check and the warm-ups can find it:
//
//     f("soundId", &BurnBuff::soundId).Mark(AudioId);
//
// The id of a table's row is marked like a cell that holds one: `cell::RowOf` in game/config/table/cells/CellMarks.h.

#include "engine/core/fields/Field.h"

namespace tallivar {

// A sound, which is loaded before a fight; and the material that decides how a hit sounds.
inline constexpr MarkKind AudioId{"AudioId"};
inline constexpr MarkKind AudioMaterialId{"AudioMaterialId"};

// Templates that a fight will need. The run loads them, and all that they name in turn, before it begins.
inline constexpr MarkKind ProjectileId{"ProjectileId"};
inline constexpr MarkKind EffectId{"EffectId"};
inline constexpr MarkKind SkillEntityId{"SkillEntityId"};
inline constexpr MarkKind CreatureId{"CreatureId"};
inline constexpr MarkKind CloneId{"CloneId"};  // a passing copy of a character; its template stands among the heroes

// Names within a skeleton. The mark's text names the field that holds the skeleton.
inline constexpr MarkKind SkeletonBoneName{"SkeletonBoneName"};
inline constexpr MarkKind SkeletonSkinName{"SkeletonSkinName"};

inline constexpr MarkKind SceneName{"SceneName"};
// A group, label or id of the asset catalogue, as the mark's text says: "AddressGroups", "AddressLabels",
// "AddressIDs".
inline constexpr MarkKind Addressable{"Addressable"};

}  // namespace tallivar
