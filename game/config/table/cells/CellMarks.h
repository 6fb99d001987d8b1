// Marks for the fields of a row, in addition to their name and type.
#pragma once

#include "engine/core/fields/Field.h"

namespace tallivar::cell {

// Marks that say how a field is read from its cell.
inline constexpr MarkKind Column{"Column"};      // the column has another name; for "describe;des" the first one that isn't empty is used
inline constexpr MarkKind NoColumn{"NoColumn"};  // set by FromCells from other cells, or only stored in binary files
inline constexpr MarkKind Whole{"Whole"};        // a float whose cell must contain a whole number
inline constexpr MarkKind AsNumber{"AsNumber"};  // an enum whose cell contains the number, not the name
inline constexpr MarkKind Grouped{"Grouped"};    // a list whose items may contain ';' in braces or quotes

// Marks that say what the table checker has to check. If a field is a list, each mark applies to all its items.
inline constexpr MarkKind RowOf{"RowOf"};          // refers to a row of "Table" by its first field, or of "Table.field" by that field
inline constexpr MarkKind TextId{"TextId"};        // refers to a text of the languages
inline constexpr MarkKind Icon{"Icon"};            // refers to a drawing in art/icon
inline constexpr MarkKind MayLack{"MayLack"};      // the cell of a `RowOf`, `TextId` or `Icon` field may also be empty or 0
inline constexpr MarkKind Goods{"Goods"};          // the kind of goods; their ids and amounts are in the next two fields
inline constexpr MarkKind KeyOf{"KeyOf"};          // refers to a row of "Table" by its whole key
inline constexpr MarkKind Condition{"Condition"};  // a text that is parsed later as an unlock formula
inline constexpr MarkKind AboveZero{"AboveZero"};  // a number that must be positive, for instance because the game divides by it
inline constexpr MarkKind Price{"Price"};          // what something costs or sells for, which can't be below 0
inline constexpr MarkKind AsLongAs{"AsLongAs"};    // a list that must be as long as the list that the mark names

}  // namespace tallivar::cell
