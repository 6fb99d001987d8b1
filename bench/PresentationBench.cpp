/*
 * Holds two benches: one compares 200 running tweeners with a loop that moves as many objects by
 * hand, and the other times a frame in which 20 blows ask for a sound.
 */
#include "bench/Audience.h"
#include "engine/app/App.h"
#include "engine/core/The.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/tweens/ObjectTweeners.h"
#include "tools/bench/Bench.h"

namespace tallivar {

BENCH(Tweeners) {
    constexpr int count = 200;
    constexpr Vec3 end(100, 50, 0);
    Engine engine;
    std::vector<SceneObject*> byHand;
    for (int i = 0; i < count; ++i) {
        TweenPosition* tweener = TweenPosition::Begin(SceneObject::Make("Tweened"), 1, end);
        // Looping keeps the tweeners running however long the bench takes. The plain loop below
        // picks its easings by the same index, so both sides compute the same mix.
        tweener->SetLoopType(KeshTweener::Style::Loop)->SetEasyType(static_cast<EaseMethod>(i % easeMethodCount));
        byHand.push_back(&SceneObject::Make("By hand"));
    }

    float factor = 0;
    const auto plainLoop = [&] {
        // The factor advances by a sixtieth and wraps at 1, which matches the tweeners' length of
        // one second.
        factor = Repeat(factor + 1 / 60.f, 1);
        for (int i = 0; i < count; ++i) {
            byHand[i]->SetLocalPosition(end * Eased(KeshTweenMath::EaseOf(static_cast<EaseMethod>(i % easeMethodCount)), factor));
        }
    };
    bench.Compare(
        "a frame with 200 running TweenPosition", [&] { engine.Step(); }, "a plain loop", plainLoop, 3);
}

BENCH(Blows) {
    App app(AppOptions{});
    Audience audience;
    // The bench puts the setting and the audio in place by hand, before the first blow is played.
    The<InstalledServices>().tallivarSetting = TallivarGameConfigSetting::instance();
    AudioSystem& audio = *(The<InstalledServices>().audio = &The<AudioSystem>());
    bench.Time("a frame with 20 blows, most of them refused", [&] {
        for (int blow = 0; blow < 20; ++blow) audio.Sound().Play(audio.RawGetter().GetAudioIdByMaterials({"Iron", "Wood"}));
        app.Step();
    });
}

}  // namespace tallivar
