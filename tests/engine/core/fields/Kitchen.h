// Classes with a field of every type, for the tests of what is built on descriptions.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Object.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/curves/Gradient.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

inline constexpr MarkKind Noise{"Noise"};

// The gap before Hot makes its value, 4, differ from its position, 2, so confusing the two shows
// up in the tests.
enum class Heat { Cold, Warm, Hot = 4 };
ENUM_NAMES(Heat, Cold, Warm, Hot);

enum class Taste : unsigned char { Sweet, Salty };
// Names that aren't the C++ identifiers are given by specialising the table directly.
template <>
inline constexpr EnumName EnumNames<Taste>[] = {{Taste::Sweet, "甜"}, {Taste::Salty, "咸"}};

struct Dish {
    virtual ~Dish() = default;
    virtual int Price() const = 0;
};

struct Labelled {
    virtual ~Labelled() = default;
    std::string label = "plain";

    static void Describe(Fields<Labelled>& f) { f("label", &Labelled::label); }
};

// Neither base lies at the start for both of their users.
struct Soup : Labelled, Dish {
    int ladles = 1;
    std::string slurp;
    // Shared, so a soup can be its own side dish, which the tests use to build a cycle.
    std::shared_ptr<Dish> side;

    int Price() const override { return 3 * ladles; }
    static void Describe(Fields<Soup>& f) {
        f.Base<Labelled>();
        f("ladles", &Soup::ladles);
        f("slurp", &Soup::slurp).Mark(Noise, "loud");
        f("side", &Soup::side);
    }
};

// Has no Describe of its own and inherits that of Labelled, so its label is read and written all
// the same.
struct Bread : Dish, Labelled {
    int Price() const override { return 1; }
};

struct Shelf {
    // The defaults differ from 0 and from an empty list, so that a field left alone can be told
    // from one that was reset.
    float height = 2;
    std::vector<int> jars = {1, 2};
    // A vector may be declared with the class that is still being defined, which lets shelves nest
    // to any depth.
    std::vector<Shelf> below;

    static void Describe(Fields<Shelf>& f) {
        f("height", &Shelf::height);
        f("jars", &Shelf::jars);
        f("below", &Shelf::below);
    }
};

class Kitchen {
public:
    bool open = true;
    short cooks = 5;
    Heat heat = Heat::Warm;
    Vec2 door;
    Curve rush;
    Gradient glow;
    Shelf shelf;
    std::array<int, 2> hours{};
    std::vector<bool> days;
    std::unordered_set<int> tables;
    std::map<Taste, std::vector<std::string>> spices;
    std::optional<double> tip;
    // Makes Kitchen movable but not copyable, so copies have to go through DeepCopy.
    std::unique_ptr<Dish> special;
    std::vector<std::shared_ptr<Dish>> menu;
    // Records calls of Paint, Order and Tidy. It is left out of Describe, so it is not in the
    // JSON.
    std::string trace;

    Colour Walls() const { return walls_; }
    void Paint(Colour colour) {
        walls_ = colour;
        trace += "painted ";
    }
    void Order(std::string_view dish, int count) { trace += std::to_string(count) + " " + std::string(dish); }

    static void Describe(Fields<Kitchen>& f);

private:
    // Private, yet Describe can pass it on, since it is a member itself.
    void Tidy() { trace += "tidied "; }

    Colour walls_;
};

}  // namespace tallivar
