/*
 * Draws strokes with a pool of Line objects under one parent. Each stroke takes an inactive line
 * from lines_, or a new copy of the template if none is free, and activates it. Clean only
 * deactivates the lines, which makes them available to the next strokes.
 */
#include "game/spare/Framework/widgets/DrawLine.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "game/common/SceneObjects.h"

namespace tallivar {

void DrawLine::Describe(Fields<DrawLine>& f) {
    f("lineInstance", &DrawLine::lineInstance);
    f("parent", &DrawLine::parent);
    f("material", &DrawLine::material);
    f("useWorldSpace", &DrawLine::useWorldSpace);
    f("thick", &DrawLine::thick);
    f("sortLayerName", &DrawLine::sortLayerName);
    f("sortOrder", &DrawLine::sortOrder);
    f.Operation("Clean", &DrawLine::Clean);
}
REGISTER(DrawLine);

void DrawLine::OnAwake() {
    if (!parent) return;
    // Only direct children are collected. Those that are inactive count as free, and Clean hides
    // the active ones too.
    for (const SceneObject* child : parent->Children()) {
        if (Line* line = child->Get<Line>()) lines_.push_back(line);
    }
}

Line* DrawLine::TakeLine() {
    // The active flag is the only mark of a line in use, so a line that other code deactivates is
    // reused as well. Destroyed lines are skipped.
    const auto wiped = std::ranges::find_if(lines_, [](const Ref<Line>& line) { return line && !line->GetObject().IsActiveSelf(); });
    if (wiped != lines_.end()) return wiped->Get();
    if (!lineInstance || !lineInstance->Root().Get<Line>()) return nullptr;
    return lines_.emplace_back(Instance<Line>(lineInstance->Root(), parent.Get())).Get();
}

void DrawLine::DrawLineBy(const DrawLineVO& stroke) {
    Line* line = TakeLine();
    if (!line) return;
    line->GetObject().SetActive(true);
    line->inWorld = useWorldSpace;
    line->layer = sortLayerName;
    line->SetOrder(sortOrder);
    // A reused line keeps its earlier material if none is set here; the other settings are written
    // anew for each stroke.
    if (material) line->SetSharedMaterial(material);
    line->width = thick;
    line->startColour = line->endColour = stroke.color;
    line->points = {stroke.from, stroke.to};
}

void DrawLine::DrawByPoints(std::span<const DrawLineVO> strokes) {
    for (const DrawLineVO& stroke : strokes) DrawLineBy(stroke);
}

void DrawLine::Clean() {
    for (const Ref<Line>& line : lines_) {
        if (line) line->GetObject().SetActive(false);
    }
}

}  // namespace tallivar
