#pragma once

namespace tallivar {

class TableCheck;

// Reports each cell or setting that refers to something missing, such as a row of another table. Marks on the fields say what they refer
// to.
void FollowReferences(TableCheck& check);

}  // namespace tallivar
