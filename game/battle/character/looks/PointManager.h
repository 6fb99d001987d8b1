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

// A character's named places: where shots leave, where numbers and speech appear.
class PointManager final : public ManagerBase {
public:
    static void Describe(Fields<PointManager>& f);

    Ref<SceneObject> commonPoint;
    std::vector<SkillPoint> pointList;

    // The named point; else the common one, else this object.
    SceneObject& GetPoint(std::string_view key) const;
    SceneObject& CommonPoint() const { return GetPoint({}); }
    // Null if there is no such point.
    SceneObject* FindPoint(std::string_view key) const;
    // For editors: the empty key, then all others.
    std::vector<std::string> PointKeys() const;
};

}  // namespace tallivar
