/*
 * Keeps one list of registered query functions and answers what scripts ask about the screen. A
 * search takes the first place found in order of registration, while a press must be accepted by
 * every query. While the list is empty, searches and descriptions turn to the scene's objects
 * instead.
 */
#include "engine/core/script/VisibilityQuery.h"

#include <algorithm>
#include <vector>

#include "engine/core/Screen.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {
namespace {

struct Query {
    VisibilityQuery::Find find;
    VisibilityQuery::Describe describe;
    VisibilityQuery::TakesPress takesPress;
};

// Built on the first call, so a query can be registered while another source file's static
// variables are initialised.
std::vector<Query>& AllQueries() {
    static std::vector<Query> query;
    return query;
}

}  // namespace

VisibilityQuery::VisibilityQuery(Find find, Describe describe, TakesPress takesPress) {
    AllQueries().push_back({find, describe, takesPress});
}

std::optional<Vec2> VisibilityQuery::WhereIs(std::string_view textOrName) {
    for (const Query& query : AllQueries()) {
        if (const std::optional<Vec2> place = query.find(textOrName)) return place;
    }
    if (AllQueries().empty() && Scenes::FindNamed(textOrName)) return Vec2(The<Screen>().Size()) / 2.f;
    return std::nullopt;
}

bool VisibilityQuery::TakesPressAt(Vec2 place, bool byFinger) {
    // With no queries this is true, so each press counts.
    return std::ranges::all_of(AllQueries(), [&](const Query& query) { return query.takesPress(place, byFinger); });
}

std::string VisibilityQuery::WhatIsVisible() {
    std::string text;
    for (const Query& query : AllQueries()) text += query.describe();
    if (AllQueries().empty()) {
        for (const SceneObject* object : Scenes::AllObjects()) text += object->Name() + '\n';
    }
    return text;
}

}  // namespace tallivar
