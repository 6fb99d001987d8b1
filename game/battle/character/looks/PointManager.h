#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

struct SkillPoint {
    static void Describe(Fields<SkillPoint>& f);

    std::string skillID;
    Ref<SceneObject> point;
};

// Named points on a character, for example where projectiles start or where numbers and speech appear.
class PointManager final : public ManagerBase {
public:
    static void Describe(Fields<PointManager>& f);

    Ref<SceneObject> commonPoint;
    std::vector<SkillPoint> pointList;

    // Returns the point with this name. If there is none, returns `commonPoint`, or this object if that isn't set.
    SceneObject& GetPoint(std::string_view key) const;
    SceneObject& CommonPoint() const { return GetPoint({}); }
    // Returns the point with this name, or null if there is none.
    SceneObject* FindPoint(std::string_view key) const;
    // Returns the names of all points. The first one is empty and stands for `commonPoint`.
    std::vector<std::string> PointKeys() const;
};

}  // namespace tallivar
