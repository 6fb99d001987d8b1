#include "engine/ui/pointers/Hits.h"

#include <ranges>

#include "engine/core/The.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/DrawOrder.h"
#include "engine/ui/places/Layout.h"

namespace tallivar {
namespace {

struct HitTests {
    std::vector<Ref<HitSource>> sources;
    std::vector<Hit> all, top;
};

bool FiltersCatch(const SceneObject& object, Vec2 point) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        for (const auto& component : at->Components()) {
            const auto* filter = component->IsActiveAndEnabled() ? RememberedCast<HitFilter>(*component) : nullptr;
            if (filter && !filter->CatchesAt(point)) return false;
        }
    }
    return true;
}

bool IsHit(const DrawOrder::Entry& entry, Vec2 point) {
    if (!entry.takesPointers || !entry.graphic || !entry.graphic->hits) return false;
    const std::optional<Vec2> local = entry.rect->FromScreen(point);
    if (!local || !entry.rect->Box().Contains(*local)) return false;

    const SceneObject& object = entry.rect->GetObject();
    const std::optional<Area> clip = ClipRect::Around(object);
    return (!clip || clip->Contains(point)) && Group::AllBlock(object) && entry.graphic->IsSolidAt(*local) && FiltersCatch(object, point);
}

void Collect(Vec2 point, size_t most, std::vector<Hit>& hits) {
    Layout::UpdateNow();
    hits.clear();
    for (const DrawOrder::Entry& entry : The<DrawOrder>().Entries() | std::views::reverse) {
        if (!IsHit(entry, point)) continue;
        hits.push_back({entry.rect->GetObject(), entry.graphic});
        if (hits.size() == most) return;
    }
    for (const Ref<HitSource>& source : The<HitTests>().sources) {
        if (source) source->AddHitsAt(point, hits);
    }
}

}  // namespace

void AddHitSource(HitSource& source) {
    std::vector<Ref<HitSource>>& sources = The<HitTests>().sources;
    std::erase_if(sources, [](const Ref<HitSource>& known) { return !known; });
    sources.emplace_back(source);
}

void RemoveHitSource(HitSource& source) { std::erase(The<HitTests>().sources, &source); }

std::span<const Hit> HitsAt(Vec2 screenPoint) {
    std::vector<Hit>& hits = The<HitTests>().all;
    Collect(screenPoint, std::numeric_limits<size_t>::max(), hits);
    return hits;
}

Hit TopHitAt(Vec2 screenPoint) {
    std::vector<Hit>& hits = The<HitTests>().top;
    Collect(screenPoint, 1, hits);
    return hits.empty() ? Hit() : hits.front();
}

int Depth(const Graphic& graphic) { return The<DrawOrder>().Depth(graphic); }

}  // namespace tallivar
