#pragma once

// Colours and numbers as bits and digits:
//   as one number   ColorToInt, IntToColor; ToHex and HexToColor are in Text.h
//   digits          HexToDecimal, DecimalToHexChar, DecimalToHex8, DecimalToHex24, DecimalToHex32, IntToBinary
//   of a picture    GetCollectHeavyColors, GetCollectHeavy

#include <span>
#include <string>
#include <vector>

#include "engine/core/Colour.h"

namespace tallivar {

// 0xRRGGBBAA. A channel beyond 0 to 1 spills into its neighbours.
int ColorToInt(Colour colour);
Colour IntToColor(int bits);

// What is no digit counts as 15, and what is above 15 as "F".
int HexToDecimal(char digit);
char DecimalToHexChar(int number);
std::string DecimalToHex8(int number);
std::string DecimalToHex24(int number);
std::string DecimalToHex32(int number);
// The lowest bits, with a blank before each whole byte but the top one.
std::string IntToBinary(int value, int bits);

struct ColorWeight {
    float weight = 0;
    Colour color;
};

// The most frequent vivid colour: each of its channels is more than `difference` from their mean, and none is below that of `cutOut`.
// The count goes on from `weights`, and leaves them heaviest first. Without any such colour it logs and throws.
Colour GetCollectHeavyColors(std::span<const Colour> colours, Colour cutOut, float difference, std::vector<ColorWeight>& weights);
Colour GetCollectHeavy(std::span<const Colour> colours, float difference);

}  // namespace tallivar
