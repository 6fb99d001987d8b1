#pragma once

#include <span>

namespace tallivar {

class TableCheck;

// Something that must hold among the tables for the game to be playable, although every single cell makes sense.
using HouseRule = void (*)(TableCheck& check);

std::span<const HouseRule> HouseRules();

}  // namespace tallivar
