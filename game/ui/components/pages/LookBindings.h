// Bindings that give each page a look of its own. A page without an entry leaves things as they are.
#pragma once

#include <string>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/fields/Asset.h"
#include "game/ui/components/pages/PageBinding.h"

namespace tallivar {

class Graphic;
class Label;
class Sprite;

// Colours a graphic, a label, or both; if none is named, those beside it.
class UIControllerColorBinding final : public GlidingPageBinding {
public:
    struct Entry {
        std::string pageName;
        Colour color;

        static void Describe(Fields<Entry>& f);
    };

    Ref<Graphic> targetGraphic;
    Ref<Label> targetRichText;
    bool preserveAlpha = false;
    std::vector<Entry> map;

    static void Describe(Fields<UIControllerColorBinding>& f);

private:
    void ShowPage(std::string_view pageName, Arrival arrival) override;
    void ShowShare(float share) override;

    Colour from_, to_;
};

// Chooses the drawing of the Picture beside it.
class UIControllerSpriteSwap final : public PageBinding {
public:
    struct Entry {
        std::string pageName;
        AssetRef<Sprite> sprite;
        bool preserveNativeSize = false;

        static void Describe(Fields<Entry>& f);
    };

    std::vector<Entry> map;

    static void Describe(Fields<UIControllerSpriteSwap>& f);

private:
    void ShowPage(std::string_view pageName, Arrival arrival) override;
};

// Chooses the text of the Label beside it, in one language for all: for numbers and signs. For words, let two labels take turns.
class UIControllerTextSwap final : public PageBinding {
public:
    struct Entry {
        std::string pageName, text;

        static void Describe(Fields<Entry>& f);
    };

    std::vector<Entry> map;

    static void Describe(Fields<UIControllerTextSwap>& f);

private:
    void ShowPage(std::string_view pageName, Arrival arrival) override;
};

// Writes values of the StateMachine beside it when the page is told, but not for merely being enabled. An empty name writes nothing.
class UIControllerAnimatorBinding final : public PageBinding {
public:
    struct Entry {
        std::string pageName, trigger, boolParam, intParam;
        bool boolValueWhenMatch = false;
        int intValueWhenMatch = 0;

        static void Describe(Fields<Entry>& f);
    };

    std::vector<Entry> map;

    static void Describe(Fields<UIControllerAnimatorBinding>& f);

private:
    void ShowPage(std::string_view pageName, Arrival arrival) override;
};

}  // namespace tallivar
