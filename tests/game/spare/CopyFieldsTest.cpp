/*
 * Copies fields between two described structs that differ in field order and in one field's type,
 * then between two objects of the same struct, and checks what changed.
 */
#include <gmock/gmock.h>

#include "game/spare/common/Copy.h"

namespace tallivar {
namespace {

struct FareRow {
    int price = 3;
    std::vector<int> stops{1, 2};
    std::string deck = "upper";
    bool isNight = true;

    static void Describe(Fields<FareRow>& f) {
        f("price", &FareRow::price);
        f("stops", &FareRow::stops);
        f("deck", &FareRow::deck);
        f("isNight", &FareRow::isNight);
    }
};

struct FerryTicket {
    std::vector<int> stops{7, 8, 9};
    int price = 0, deck = 2, seat = 14;

    static void Describe(Fields<FerryTicket>& f) {
        f("stops", &FerryTicket::stops);
        f("price", &FerryTicket::price);
        f("deck", &FerryTicket::deck);
        f("seat", &FerryTicket::seat);
    }
};

TEST(CopyFields, CopiesFieldsWithTheSameNameAndType) {
    FareRow row;
    FerryTicket ticket;
    CopyFields(ticket, row);
    EXPECT_EQ(ticket.stops, row.stops);
    // Price is copied as 3. Deck keeps its 2, because the source's deck is a string, and seat
    // keeps its 14, having no counterpart.
    EXPECT_EQ(std::tuple(ticket.price, ticket.deck, ticket.seat), std::tuple(3, 2, 14));

    FareRow cheap{.price = 1};
    CopyFields(row, cheap);
    EXPECT_EQ(std::pair(row.price, cheap.price), std::pair(1, 1));
}

}  // namespace
}  // namespace tallivar
