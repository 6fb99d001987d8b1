/*
 * Ties each language to a fixed number and to a name. Saved choices depend on the numbers, while
 * the table of languages refers to the members by name, so renaming a member breaks its row just
 * as renumbering breaks a saved choice.
 */
#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The languages of the game. The player's choice is saved as one of these numbers, so they must not change.
enum class LanguageId {
    // The numbers continue from 0 after this, so a value-initialized `LanguageId` is Afrikaans,
    // not None.
    None = -1,
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    // Vietnamese is 39, so 40 has no name here, and Unknown is 42.
    ChineseTraditional = 41,
    Unknown
};
ENUM_NAMES(LanguageId, None, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English, Estonian,
           Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian,
           Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish,
           Ukrainian, Vietnamese, ChineseTraditional, Unknown);

}  // namespace tallivar
