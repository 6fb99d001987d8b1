// What a row's description can say about a field, beyond its name and type.
#pragma once

#include "engine/core/fields/Field.h"

namespace tallivar::cell {

// How it is read.
inline constexpr MarkKind Column{"Column"};      // its column has another name; of "describe;des" the first filled one counts
inline constexpr MarkKind NoColumn{"NoColumn"};  // made from other cells by FromCells, or known to the binary form alone
inline constexpr MarkKind Whole{"Whole"};        // a float whose cell takes whole numbers only
inline constexpr MarkKind AsNumber{"AsNumber"};  // an enum whose cell holds the number, not the name
inline constexpr MarkKind Grouped{"Grouped"};    // a list whose pieces may hold ';' in braces or quotes

// What the checker follows. Each holds for all items of a list.
inline constexpr MarkKind RowOf{"RowOf"};          // names a row of "Table" by its first field, or of "Table.field" by that one
inline constexpr MarkKind TextId{"TextId"};        // names a text of the languages
inline constexpr MarkKind Icon{"Icon"};            // names a drawing in art/icon
inline constexpr MarkKind MayLack{"MayLack"};      // for these three: the cell may also be empty or 0
inline constexpr MarkKind Goods{"Goods"};          // the kind of goods whose ids and amounts stand in the two fields that follow it
inline constexpr MarkKind KeyOf{"KeyOf"};          // names a row of "Table" by its whole key
inline constexpr MarkKind Condition{"Condition"};  // a plain text that is parsed later as an unlock formula
inline constexpr MarkKind AboveZero{"AboveZero"};  // a number that the game divides by, or that must move it on
inline constexpr MarkKind AsLongAs{"AsLongAs"};    // a list that goes item by item with the named one

}  // namespace tallivar::cell
