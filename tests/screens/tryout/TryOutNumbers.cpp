/*
 * Connects number animations to the labels, pictures and controls that show them. OnStarted ties
 * the handlers once, and from then on the values flow through them without further code here.
 * CountTo depends on the handler of the coins, which notes each number shown so that a new count
 * can go on from it.
 */
#include "engine/core/text/Format.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/presentation/tweens/KeshPlayTween.h"
#include "game/spare/presentation/tweens/NumberTweeners.h"
#include "game/ui/components/motion/CountUpText.h"
#include "game/ui/components/motion/UIProgressLerp.h"

namespace tallivar {

// Ties the numbers of its tab to what shows them.
class TryOutNumbers final : public Component {
public:
    Ref<CountUpText> coins;
    Ref<UIProgressLerp> tide;
    Ref<Picture> tideFill;
    Ref<Slider> hand;
    Ref<KeshPlayTween> shown;
    Ref<TweenValue> percent;

    void OnStarted() override {
        // The next count begins at the number that is shown, also in the middle of this one.
        coins->SetHandler = [this](int count) {
            shownCoins_ = count;
            // Below 1000 the number stands as it is. From there on the thousands are split off:
            // 12345 becomes 12 and 345, shown as 12,345.
            return count < 1000 ? std::to_string(count) : Format("{0},{1:000}", count / 1000, count % 1000);
        };

        tide->onValueChanged.Add(tideFill.Get(), &Picture::SetFill);

        percent->OnValueHandle.Add(this, [this](float value) { percent->Get<Label>()->SetText(Format("{0:0}", value)); });
        hand->changed.Add(shown.Get(), &KeshPlayTween::SetUpFactor);
        // The listener above hears only later changes, so the slider's starting value is handed
        // over once here.
        shown->SetUpFactor(hand->Value());
    }

    void CountTo(int count) {
        coins->SetCurrentValue(shownCoins_);
        // Both ends are set before the count is played. If a count to 500 is interrupted at 300,
        // CountTo(1000) runs from 300 to 1000.
        coins->endValue = count;
        coins->Play().Restart();
    }

    static void Describe(Fields<TryOutNumbers>& f) {
        f("coins", &TryOutNumbers::coins);
        f("tide", &TryOutNumbers::tide);
        f("tideFill", &TryOutNumbers::tideFill);
        f("hand", &TryOutNumbers::hand);
        f("shown", &TryOutNumbers::shown);
        f("percent", &TryOutNumbers::percent);
        f.Operation("CountTo", &TryOutNumbers::CountTo);
    }

private:
    // The start of the first count, until the handler has noted another number.
    int shownCoins_ = 128;
};
REGISTER(TryOutNumbers);

}  // namespace tallivar
