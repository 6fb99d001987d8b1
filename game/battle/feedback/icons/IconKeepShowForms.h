// The kinds of icons that `IconKeepShowManager` shows above characters.
#pragma once

#include "engine/core/time/Routine.h"
#include "game/assets/IAssetCache.h"
#include "game/battle/feedback/icons/IconKeepShowManager.h"

namespace tallivar {

class AnimationController;
class KeshPlayTween;
class Picture;

// The base class of icons that are shown above an object. Each kind has its own rule for when it ends if nothing requests it any more.
class IconKeepShowFormBase : public Component, public IAssetCache {
public:
    static constexpr int order = 2000;  // update order: after the camera and the characters have moved

    void InitPos(SceneObject& anchor);
    virtual void StartShow(const IconData& data, UIShowFlag flag) = 0;
    virtual void UpdateShow(const IconData& data) = 0;
    void EndShow() { onDespawn.Raise(); }

    void OnLate() final;

protected:
    // Called late in each frame while `anchor` is active. By default it moves the icon to its place above that object.
    virtual void Follow(const SceneObject& anchor);
    void SetPos(Vec3 worldPos);
    const SceneObject& Anchor() const { return *anchor_; }

private:
    Ref<SceneObject> anchor_;
    int anchorDeactivations_ = 0;
};

// The bubble of a status effect. The first animation clip lets it appear. If nothing has requested it for `keepTime` seconds, the second
// clip lets it disappear.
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

// An icon that is shown until its tween has finished.
class TweenIconShowForm : public IconKeepShowFormBase {
public:
    Ref<KeshPlayTween> tween;

    void StartShow(const IconData& data, UIShowFlag flag) override;
    void UpdateShow(const IconData& data) override;

    static void Describe(Fields<TweenIconShowForm>& f);
};

// An icon with a fill value. It stays where it was first shown, and ends one frame after its last value was set.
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
