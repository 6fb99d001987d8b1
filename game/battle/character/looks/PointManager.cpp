/*
 * Finds places on a character by name, with a fallback for names that it doesn't have. The points
 * come from the template's list and from NamedPoint components, which add themselves when they are
 * created.
 */
#include "game/battle/character/looks/PointManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// Adds its object to the character's points, with the object's name as the key. For templates that add points to those of their base.
class NamedPoint final : public Component {
public:
    // Adds to the end of the list, and FindPoint returns the first match. An existing point with
    // the same name therefore keeps precedence.
    void OnCreated() override { GetObject().NeedInParents<PointManager>().pointList.push_back({ObjectName(), GetObject()}); }
};
REGISTER(NamedPoint);

}  // namespace

void SkillPoint::Describe(Fields<SkillPoint>& f) {
    f("skillID", &SkillPoint::skillID);
    f("point", &SkillPoint::point);
}

void PointManager::Describe(Fields<PointManager>& f) {
    f("commonPoint", &PointManager::commonPoint);
    f("pointList", &PointManager::pointList);
}
REGISTER(PointManager);

SceneObject* PointManager::FindPoint(std::string_view key) const {
    const auto found = std::ranges::find(pointList, key, &SkillPoint::skillID);
    return found == pointList.end() ? nullptr : found->point.Get();
}

SceneObject& PointManager::GetPoint(std::string_view key) const {
    // An empty key skips the search, so it leads to the common point even if an entry has an empty
    // name.
    if (SceneObject* point = key.empty() ? nullptr : FindPoint(key)) return *point;
    return commonPoint ? *commonPoint : GetObject();
}

std::vector<std::string> PointManager::PointKeys() const {
    std::vector<std::string> keys{""};
    for (const SkillPoint& entry : pointList) {
        // Entries without a name are left out, because the empty key already stands for the common
        // point.
        if (!entry.skillID.empty()) keys.push_back(entry.skillID);
    }
    return keys;
}

}  // namespace tallivar
