#pragma once

namespace tallivar {

class TableCheck;

// Follows the marks in the descriptions of rows and settings: all that a cell names must exist.
void FollowReferences(TableCheck& check);

}  // namespace tallivar
