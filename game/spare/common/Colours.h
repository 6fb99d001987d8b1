#pragma once

// Conversions of colours and numbers to bits and digits:
//   as one number   ColorToInt, IntToColor; ToHex and HexToColor are in Text.h
//   digits          HexToDecimal, DecimalToHexChar, DecimalToHex8, DecimalToHex24, DecimalToHex32, IntToBinary
//   main colour     GetCollectHeavyColors, GetCollectHeavy

#include <span>
#include <string>
#include <vector>

#include "engine/core/Colour.h"

namespace tallivar {

// Converts to and from 0xRRGGBBAA. Channels outside 0 to 1 corrupt their neighbours.
int ColorToInt(Colour colour);
Colour IntToColor(int bits);

// Convert between numbers and hexadecimal digits. Invalid digits count as 15. DecimalToHexChar returns "F" above 15.
int HexToDecimal(char digit);
char DecimalToHexChar(int number);
std::string DecimalToHex8(int number);
std::string DecimalToHex24(int number);
std::string DecimalToHex32(int number);
// Returns the lowest bits as text, with a space before each whole byte except the highest.
std::string IntToBinary(int value, int bits);

struct ColorWeight {
    float weight = 0;
    Colour color;
};

// Finds the most frequent vivid colour. Each channel of a vivid colour differs from their mean by more than `difference`, and none is below
// that of `cutOut`. The counts are added to `weights`, which is then sorted with the heaviest first. Logs and throws if there is no such
// colour.
Colour GetCollectHeavyColors(std::span<const Colour> colours, Colour cutOut, float difference, std::vector<ColorWeight>& weights);
Colour GetCollectHeavy(std::span<const Colour> colours, float difference);

}  // namespace tallivar
