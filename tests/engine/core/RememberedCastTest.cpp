/*
 * Compares RememberedCast with dynamic_cast on two objects each of 45 classes, whose bases lie at
 * different distances, so that an offset remembered for one class and used for another gives a
 * wrong pointer.
 */
#include "engine/core/scene/RememberedCast.h"

#include <gtest/gtest.h>

#include <memory>
#include <utility>
#include <vector>

namespace tallivar {
namespace {

struct Thing {
    virtual ~Thing() = default;
};
struct Lit {
    virtual ~Lit() = default;
};
template <int size>
struct Ballast {
    virtual ~Ballast() = default;
    char bytes[8 * size + 1];
};

// Each has its interface at another distance, before or behind the base from which it is asked.
template <int n>
struct Lamp : Thing, Ballast<n>, Lit {};
template <int n>
struct Lantern : Lit, Ballast<n>, Thing {};
// Has no Lit, so the expected answer is null, on repeated asking too.
template <int n>
struct Crate : Ballast<n>, Thing {};

template <int... n>
std::vector<std::shared_ptr<Thing>> OneOfEach(std::integer_sequence<int, n...>) {
    return {std::make_shared<Lamp<n>>()..., std::make_shared<Lantern<n>>()..., std::make_shared<Crate<n>>()...};
}

TEST(RememberedCast, AgreesWithTheRealOneForMoreClassesThanItRemembers) {
    constexpr std::make_integer_sequence<int, 15> sizes;
    const auto first = OneOfEach(sizes), second = OneOfEach(sizes);
    // The second round asks about each class again after the other 44 have had their turn, when
    // its entry may have been replaced.
    for (int round = 0; round < 2; ++round) {
        for (size_t i = 0; i < first.size(); ++i) {
            for (Thing* thing : {first[i].get(), second[i].get()}) EXPECT_EQ(RememberedCast<Lit>(*thing), dynamic_cast<Lit*>(thing)) << i;
        }
    }
}

}  // namespace
}  // namespace tallivar
