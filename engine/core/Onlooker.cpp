/*
 * Collects pairs of functions, one from each Onlooker constructed, and asks them in order of
 * construction. While there are none, the objects of the scenes give the answers.
 */
#include "engine/core/Onlooker.h"

#include <vector>

#include "engine/core/Screen.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {
namespace {

struct Eyes {
    Onlooker::Find find;
    Onlooker::Describe describe;
};

// Created on first use, so that Onlookers built before main can add to it.
std::vector<Eyes>& AllEyes() {
    static std::vector<Eyes> eyes;
    return eyes;
}

}  // namespace

Onlooker::Onlooker(Find find, Describe describe) { AllEyes().push_back({find, describe}); }

std::optional<Vec2> Onlooker::WhereIs(std::string_view textOrName) {
    for (const Eyes& eyes : AllEyes()) {
        if (const std::optional<Vec2> place = eyes.find(textOrName)) return place;
    }
    // Any object found counts as being in the screen's middle: (960, 540) at 1920 x 1080.
    if (AllEyes().empty() && Scenes::FindNamed(textOrName)) return Vec2(The<Screen>().Size()) / 2.f;
    return std::nullopt;
}

std::string Onlooker::WhatIsVisible() {
    std::string text;
    for (const Eyes& eyes : AllEyes()) text += eyes.describe();
    if (AllEyes().empty()) {
        for (const SceneObject* object : Scenes::AllObjects()) text += object->Name() + '\n';
    }
    return text;
}

}  // namespace tallivar
