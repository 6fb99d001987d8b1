#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// What a player sees at one moment, and all that the pilot knows of the game. Places in the world are x and z in metres.
struct Glance {
    struct Hero {
        Vec2 place;
        float radius = 0, speed = 0, range = 0;
        float health = 0;  // from 0 to 1
        bool canDodge = false, hasSpecial = false;
        std::array<bool, 2> hasProp{};
    };

    // The velocity is not seen: the pilot works it out from two glances.
    struct Mover {
        std::uint64_t id = 0;
        Vec2 place, velocity;
        float radius = 0;
    };

    struct Creature : Mover {
        bool isEliteOrBoss = false, showsBlow = false;
    };

    // Ground that is about to be hit, or that hurts: a sector or circle around the place, or with a width a lane that begins there.
    struct Warning {
        bool Covers(Vec2 point, float margin) const;

        Vec2 place, direction{1, 0};
        float reach = 0, angle = 360, width = 0;
    };

    // Mist that streams to a place, and takes the hero along.
    struct Pull {
        Vec2 place;
        float speed = 0;
    };
    struct Pickup {
        Vec2 place;
        bool isGift = false;
    };

    // All within the radius of a line.
    struct Obstacle {
        float DistanceTo(Vec2 point) const;

        Vec2 from, to;
        float radius = 0;
    };

    // What an enhancement's card, or its slot, shows by colour and marks.
    struct Card {
        int quality = 0, series = 0, ownedLevel = 0;
        bool isModule = false, isAffordable = false, isOwnedInFull = false;
    };
    // Something in a window that can be pressed, with all texts on it. Its place is in pixels from the lower left.
    struct Element {
        std::string name;
        std::vector<std::string> texts;
        Vec2 place;
        bool isUsable = false, hasFocus = false;
        std::optional<Card> card;
    };

    // The window that has the controls.
    struct Window {
        const Element* Find(std::string_view elementName) const;
        const Element* Focus() const;

        std::string name;
        std::vector<std::string> texts;
        std::vector<Element> elements;
    };

    std::int64_t frame = 0;

    // The room
    std::optional<Hero> hero;
    std::vector<Creature> creatures;
    std::vector<Mover> shots;
    std::vector<Vec2> signs;
    std::vector<Warning> warnings;
    std::optional<Pull> pull;
    std::vector<Pickup> pickups;
    std::vector<Obstacle> obstacles;
    Vec2 floorMin, floorMax;

    // The interface
    std::optional<Window> window;
    std::string topWindowName;  // also of one that leaves the controls to the hero
    float runClock = 0;
    std::optional<float> tideClock;
};

// Looks at the game, and changes nothing in it. Eyes.cpp is the only file of the pilot that includes the game's headers.
Glance TakeGlance();

}  // namespace tallivar
