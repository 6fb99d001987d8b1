// The kinds of icon that `IconKeepShowManager` keeps over characters.
#pragma once

#include "engine/core/time/Routine.h"
#include "game/assets/IAssetCache.h"
#include "game/battle/feedback/icons/IconKeepShowManager.h"

namespace tallivar {

class AnimationController;
class KeshPlayTween;
class Picture;

// An icon over an anchor. Each kind ends by its own rule once it is no longer asked for.
class IconKeepShowFormBase : public Component, public IAssetCache {
public:
    static constexpr int order = 2000;  // after the camera and the characters have moved

    void InitPos(SceneObject& anchor);
    virtual void StartShow(const IconData& data, UIShowFlag flag) = 0;
    virtual void UpdateShow(const IconData& data) = 0;
    void EndShow() { onDespawn.Raise(); }

    void OnLate() final;

protected:
    // In every late step while its anchor is there. By default it moves to the anchor.
    virtual void Follow(const SceneObject& anchor);
    void SetPos(Vec3 worldPos);
    const SceneObject& Anchor() const { return *anchor_; }

private:
    Ref<SceneObject> anchor_;
    int anchorDeactivations_ = 0;
};

// The bubble of a state. Clip 0 brings it in, and clip 1 takes it out once it hasn't been asked for during `keepTime`.
class AnimationIconShowForm : public IconKeepShowFormBase {
public:
    static constexpr float keepTime = 0.1f;

    Ref<Picture> image_Back, image_Icon;
    Ref<AnimationController> animController;

    void StartShow(const IconData& data, UIShowFlag flag) override;
    void UpdateShow(const IconData& data) override;

    void OnCreated() override;
    static void Describe(Fields<AnimationIconShowForm>& f);

private:
    void Follow(const SceneObject& anchor) override;
    void ChooseSide(UIShowFlag flag);
    void EndAfterLastClip();

    float currentTime_ = 0;
};

// A mark that lasts as long as its tween.
class TweenIconShowForm : public IconKeepShowFormBase {
public:
    Ref<KeshPlayTween> tween;

    void StartShow(const IconData& data, UIShowFlag flag) override;
    void UpdateShow(const IconData& data) override;

    static void Describe(Fields<TweenIconShowForm>& f);
};

// A gauge. It stays where it appeared, and ends a frame after the last value.
class ValueIconShowForm : public IconKeepShowFormBase {
public:
    Ref<Picture> image;

    void StartShow(const IconData& data, UIShowFlag flag) override { UpdateShow(data); }
    void UpdateShow(const IconData& data) override;

    static void Describe(Fields<ValueIconShowForm>& f);

private:
    void Follow(const SceneObject& anchor) override;

    std::int64_t lastAskedFrame_ = 0;
};

}  // namespace tallivar
