// Converts between our vectors and those of the physics library. Only the simulation includes this.
#pragma once

#include <LinearMath/btTransform.h>

#include "engine/core/Math.h"

namespace tallivar {

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

inline btTransform ToBullet(Vec3 origin, const glm::mat3& m) {
    return btTransform(btMatrix3x3(m[0].x, m[1].x, m[2].x, m[0].y, m[1].y, m[2].y, m[0].z, m[1].z, m[2].z), ToBullet(origin));
}
inline glm::mat3 FromBullet(const btMatrix3x3& m) {
    return {FromBullet(m.getColumn(0)), FromBullet(m.getColumn(1)), FromBullet(m.getColumn(2))};
}

}  // namespace tallivar
