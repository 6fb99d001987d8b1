/*
 * Turns a template's text into a plan and the plan into a detached tree, which Copy then
 * duplicates for each use. ReadTree takes the same path for text that is no asset.
 */
#include "engine/assets/Template.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/Assets.h"
#include "engine/assets/templates/ObjectPlan.h"
#include "engine/assets/templates/TreeBuilder.h"
#include "engine/core/scene/Copy.h"

namespace tallivar {

namespace {

bool HasAllIncludes(const ObjectPlan& plan) { return !plan.lacksInclude && std::ranges::all_of(plan.children, HasAllIncludes); }

}  // namespace

REGISTER_ASSET(Template, .folder = "templates");

SceneObject& Template::Copy(SceneObject* parent) const { return tallivar::Copy(*root_, parent); }

void Template::Read(const AssetFile& file, std::string bytes) {
    const ObjectPlan plan = PlanTemplate(Json::Parse(bytes), file.pathInRoot);
    // Asked of the plan, because a failed include is marked there and the plan is gone after this
    // method.
    isWhole_ = HasAllIncludes(plan);
    root_ = BuildTree(plan);
}

// Puts in an empty object instead of null, because Root and Copy use root_ without a check.
void Template::LetGo() { root_ = SceneObject::MakeDetached(Name()); }

SceneObject* CopyTemplate(std::string_view name, SceneObject* parent) {
    const AssetRef<Template> found = The<Assets>().Load<Template>(name);
    return found ? &found->Copy(parent) : nullptr;
}

DetachedTree ReadTree(const Json& json, std::string_view file) { return BuildTree(PlanTemplate(json, file)); }

}  // namespace tallivar
