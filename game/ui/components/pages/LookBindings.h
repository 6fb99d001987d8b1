// Components that change an element's appearance with the selected page of a UIController. A page without an entry changes nothing.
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

// Sets the colour for the selected page of a UIController, on a graphic and a label. By default these are the ones on the same object.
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

// Sets the sprite for the selected page of a UIController, on the Picture on the same object.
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

// Sets the text for the selected page of a UIController, on the Label on the same object. The text is the same in all languages, so use it
// for numbers and symbols. For words, switch between two labels.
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

// Sets values of the StateMachine on the same object when a UIController changes to another page or reports the selected one again, but not
// when this component is enabled. Empty names are ignored.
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
