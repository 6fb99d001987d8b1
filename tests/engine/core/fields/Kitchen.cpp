/*
 * Describes Kitchen to the field system and registers the classes that are made by name.
 */
#include "tests/engine/core/fields/Kitchen.h"

namespace tallivar {

void Kitchen::Describe(Fields<Kitchen>& f) {
    // The order of these lines is the order in the written JSON, which the tests compare as text.
    f("open", &Kitchen::open);
    f("cooks", &Kitchen::cooks);
    f("heat", &Kitchen::heat);
    f("door", &Kitchen::door);
    // Given as getter and setter, so reading a kitchen calls Paint.
    f("walls", &Kitchen::Walls, &Kitchen::Paint);
    f("rush", &Kitchen::rush);
    f("glow", &Kitchen::glow);
    f("shelf", &Kitchen::shelf);
    f("hours", &Kitchen::hours);
    f("days", &Kitchen::days);
    f("tables", &Kitchen::tables);
    f("spices", &Kitchen::spices);
    f("tip", &Kitchen::tip);
    f("special", &Kitchen::special);
    f("menu", &Kitchen::menu);
    f.Operation("Order", &Kitchen::Order);
    f.AfterReading(&Kitchen::Tidy);
}

REGISTER(Kitchen);
REGISTER(Soup);
REGISTER(Bread);

}  // namespace tallivar
