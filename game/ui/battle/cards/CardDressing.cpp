#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/ui/battle/cards/CardLines.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/components/lists/UIListComponent.h"

namespace tallivar {

// Adds the series' colour, the level marks and the flavour text to the card on the same object.
class CardDressing final : public Component {
public:
    static void Describe(Fields<CardDressing>& f) {
        f("art", &CardDressing::art_);
        f("marks", &CardDressing::marks_);
        f("flavour", &CardDressing::flavour_);
        f("seriesColours", &CardDressing::seriesColours_);
        f("propColour", &CardDressing::propColour_);
    }

    // The card may have been filled before this object was first active.
    void OnCreated() override {
        Need<ComEnhanceDes>().onRefreshed.Add(this, &CardDressing::Dress);
        Dress();
    }

private:
    void Dress() {
        const ComEnhanceDes& card = Need<ComEnhanceDes>();
        const BaseEnhanceTemplate* shown = card.BindEnhance().get();
        if (!shown || !shown->Define()) return;

        art_->SetColour(shown->IsActivePropEnhance() ? propColour_ : seriesColours_[shown->Define()->seriesType]);
        ShowLevelMarks(*marks_, shown, card.OwnedLevel(), card.showsGain);
        SetText(flavour_, DescribeEnhancement(*shown));
    }

    Ref<Picture> art_;
    Ref<UIListComponent> marks_;
    Ref<Label> flavour_;
    std::map<EnhanceSeriesType, Colour> seriesColours_;
    Colour propColour_;
};
REGISTER(CardDressing);

}  // namespace tallivar
