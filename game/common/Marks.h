#pragma once

// Marks that say what a described field refers to, so that the content check and the warm-ups can find it:
//
//     f("soundId", &BurnBuff::soundId).Mark(AudioId);
//
// Fields with the id of a table's row use the marks of table cells: `cell::RowOf` in game/config/table/cells/CellMarks.h.

#include "engine/core/fields/Field.h"

namespace tallivar {

// Marks for a field with the id of a sound, which is then loaded before a fight, and for one with the id of a material, which decides how a
// hit sounds.
inline constexpr MarkKind AudioId{"AudioId"};
inline constexpr MarkKind AudioMaterialId{"AudioMaterialId"};

// Marks for fields with the name of a template. The run loads these templates, and everything that they refer to, before a fight starts.
inline constexpr MarkKind ProjectileId{"ProjectileId"};
inline constexpr MarkKind EffectId{"EffectId"};
inline constexpr MarkKind SkillEntityId{"SkillEntityId"};
inline constexpr MarkKind CreatureId{"CreatureId"};
inline constexpr MarkKind CloneId{"CloneId"};  // a clone is a temporary copy of a character; its template is stored with the heroes

// Marks for fields with the name of a bone or a skin. The mark's text is the name of the field that contains the skeleton.
inline constexpr MarkKind SkeletonBoneName{"SkeletonBoneName"};
inline constexpr MarkKind SkeletonSkinName{"SkeletonSkinName"};

inline constexpr MarkKind SceneName{"SceneName"};
// Marks a field with a group, label or id of the asset catalogue. The mark's text says which: "AddressGroups", "AddressLabels",
// "AddressIDs".
inline constexpr MarkKind Addressable{"Addressable"};

}  // namespace tallivar
