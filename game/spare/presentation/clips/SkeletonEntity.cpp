/*
 * Passes playback, timing, skin and pose requests to one tracked figure, and passes the ends and
 * events of its tracks back. Playing with a callback goes through SetAnimOnComplete, which stores
 * one name and callback for the track and calls Listen. When an entry ends, TellComplete compares
 * its name with the stored one, runs the callback and then raises onComplete. The figure can be
 * destroyed while this entity lives on, so its Ref is tested before use.
 */
#include "game/spare/presentation/clips/SkeletonEntity.h"

#include "engine/animation/figures/Figure.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/core/time/Time.h"
#include "engine/render/MeshVisual.h"

namespace tallivar {

SkeletonEntity::SkeletonEntity(Component* beside) {
    SetFigure(dynamic_cast<TrackedPuppet*>(beside));
    if (!figure_ && beside) SetFigure(beside->Get<TrackedPuppet>());
    if (figure_) return;
    // A skeleton entity can't drive this component.
    Log::ErrorOnce("SkeletonEntity不支持该组件:{0}", beside ? Format("{0} ({1})", beside->ObjectName(), NameOf(typeid(*beside))) : "");
}

void SkeletonEntity::SetFigure(TrackedPuppet* figure) {
    if (figure == GetFigure()) return;
    // The old tracks can only be reached through figure_, so the listeners are removed before it
    // is replaced. Otherwise the old figure would go on reporting to this entity.
    if (figure_) {
        figure_->onRebuilt.RemoveAllOf(this);
        GetTracks()->onComplete.RemoveAllOf(this);
        GetTracks()->onEvent.RemoveAllOf(this);
    }
    CleanEventListeners();
    figure_ = figure;
    Listen();
    if (figure) figure->onRebuilt.Add(this, &SkeletonEntity::Listen);
}

Tracks* SkeletonEntity::GetTracks() const { return figure_ ? &figure_->GetTracks() : nullptr; }

// Tracks lose their listeners whenever their figure is built.
void SkeletonEntity::Listen() {
    Tracks* tracks = GetTracks();
    // The two listeners are added and removed together, so testing one is enough. This makes
    // Listen repeatable: Reset and onRebuilt can both call it for one rebuild without each end
    // being reported twice.
    if (!tracks || tracks->onComplete.Has(this, &SkeletonEntity::TellComplete)) return;
    tracks->onComplete.Add(this, &SkeletonEntity::TellComplete);
    tracks->onEvent.Add(this, &SkeletonEntity::TellEvent);
}

// The callback may delete this entity.
void SkeletonEntity::TellComplete(TrackEntry& entry) {
    const Ref<SkeletonEntity> self = this;
    const auto param = completeHandles_.find(entry.Track());
    // Without an entry for the track, every end passes. With one, other names are dropped before
    // both the callback and onComplete: after PlayAnimation("run"), the end of an "idle" queued by
    // AddAnimation isn't reported, even if no callback was given.
    if (param != completeHandles_.end() && param->second.animName != entry.Animation().name) return;
    ExcuteEvent(entry.Track());
    if (self) onComplete.Raise(entry);
}

// Calls a copy, because the callback may replace itself.
void SkeletonEntity::ExcuteEvent(int trackIndex) const {
    const auto param = completeHandles_.find(trackIndex);
    if (param == completeHandles_.end()) return;
    // An empty callback is stored too when none was given, and calling an empty std::function
    // would throw.
    if (const Callback complete = param->second.completeHandle) complete();
}

// Playing

void SkeletonEntity::SetAnimOnComplete(int trackIndex, std::string_view animName, Callback complete) {
    TrackParam& param = completeHandles_[trackIndex];
    param.animName = animName;
    param.completeHandle = std::move(complete);
    Listen();
}

void SkeletonEntity::PlayAnimation(std::string_view animName, bool isLoop, Callback complete) {
    if (!figure_) return;
    // Stored before the start, so that an end reported while the figure starts or updates already
    // finds the new name and callback.
    SetAnimOnComplete(0, animName, std::move(complete));
    figure_->loop = isLoop;
    figure_->SetAnimation(animName);
    // In the interface the new pose is visible at once.
    if (!figure_.As<Figure>()) {
        // Resting first removes what the previous animation left on parts that the new one doesn't
        // move. The step of 0 seconds then applies the pose without advancing the time.
        figure_->Rest();
        figure_->Update(0);
    }
}

TrackEntry* SkeletonEntity::SetAnimation(int trackIndex, std::string_view animName, bool isLoop, Callback complete) {
    SetAnimOnComplete(trackIndex, animName, std::move(complete));
    return figure_ ? GetTracks()->Play(trackIndex, animName, isLoop) : nullptr;
}

TrackEntry* SkeletonEntity::AddAnimation(int trackIndex, std::string_view animName, bool isLoop, float delay) {
    return figure_ ? GetTracks()->Queue(trackIndex, animName, isLoop, delay) : nullptr;
}

TrackEntry* SkeletonEntity::GetAnimation(int trackIndex) const { return figure_ ? GetTracks()->Current(trackIndex) : nullptr; }

void SkeletonEntity::ClearTrack(int trackIndex) {
    if (figure_) GetTracks()->Clear(trackIndex);
}

void SkeletonEntity::ClearTracks() {
    if (figure_) GetTracks()->ClearAll();
}

// Mixing

float SkeletonEntity::DefaultMix() const { return figure_ ? GetTracks()->defaultMix : 0; }

void SkeletonEntity::SetDefaultMix(float duration) {
    if (figure_) GetTracks()->defaultMix = duration;
}

void SkeletonEntity::SetMix(std::string_view fromName, std::string_view toName, float duration) {
    if (figure_) GetTracks()->SetMix(fromName, toName, duration);
}

void SkeletonEntity::ClearTrackMix(int trackIndex) {
    if (TrackEntry* entry = GetAnimation(trackIndex)) entry->mix = 0;
}

// Time

std::string_view SkeletonEntity::AnimationName() const {
    return GetAnimation(0) ? std::string_view(GetAnimation(0)->Animation().name) : "";
}

float SkeletonEntity::TotalTime() const { return GetAnimation(0) ? GetAnimation(0)->Animation().length : 0; }

float SkeletonEntity::CurrentTime() const { return GetAnimation(0) ? GetAnimation(0)->Time() : 0; }

void SkeletonEntity::GotoAndPlayTime(float time) {
    if (!figure_) return;
    // Every track gets the same time, and GotoTime skips the empty ones. Frame 45 arrives here as
    // 45 / 30 = 1.5 seconds. A percentage is a fraction from 0 to 1 of the length on track 0, also
    // for the other tracks.
    for (int track = 0; track < GetTracks()->Count(); ++track) GotoTime(GetAnimation(track), time, false, false);
}

void SkeletonEntity::GotoAndStopTime(float time) {
    GotoAndPlayTime(time);
    SetTimeScale(0);
}

TrackEntry* SkeletonEntity::GotoTime(TrackEntry* entry, float time, bool skipEvents, bool stop) {
    if (!entry) return nullptr;
    entry->SetTime(time);
    if (skipEvents) entry->end = time;
    if (stop) entry->speed = 0;
    return entry;
}

float SkeletonEntity::TimeScale() const { return figure_ ? figure_->timeScale : 0; }

void SkeletonEntity::SetTimeScale(float scale) {
    if (figure_) figure_->timeScale = scale;
}

// Looks

std::string_view SkeletonEntity::CurrentSkin() const { return figure_ ? std::string_view(figure_->Skin().name) : ""; }

bool SkeletonEntity::HasSkin(std::string_view skinName) const {
    return figure_ && figure_->skeleton && figure_->skeleton->FindSkin(skinName);
}

void SkeletonEntity::ChangeSkin(std::string_view skinName) {
    if (!figure_) return;
    if (HasSkin(skinName)) figure_->initialSkin = skinName;
    figure_->SetSkin(skinName);
    figure_->Rest();
}

void SkeletonEntity::SetSkin(const FigureSkin& skin) {
    if (!figure_) return;
    figure_->SetSkin(skin);
    figure_->Rest();
}

void SkeletonEntity::SetToSetupPose() {
    if (figure_) figure_->Rest();
}

void SkeletonEntity::SetBonesToSetupPose() {
    if (figure_) figure_->RestBones();
}

void SkeletonEntity::SetSlotsToSetupPose() {
    if (figure_) figure_->RestDrawings();
}

void SkeletonEntity::Reset(const AssetRef<Skeleton>& asset) {
    if (!figure_) return;
    if (asset) figure_->skeleton = asset;
    // Must follow the change of skeleton, because the figure is built from that field. The tracks
    // lose their listeners in this, so Listen is called at the end; the callbacks in
    // completeHandles_ are kept.
    figure_->Initialise();
    figure_->RestBones();
    Listen();
}

void SkeletonEntity::UpdateImmediately() {
    // Update can run callbacks, and one of them may destroy the figure or delete this entity. The
    // local Ref works without this entity and is tested again before the mesh is made.
    const Ref<TrackedPuppet> figure = figure_;
    if (figure) figure->Update(Time::Delta());
    if (figure) figure->MakeMesh();
}

void SkeletonEntity::UpdateSorting(std::optional<DrawLayer> layer, std::optional<int> order) {
    const Ref<Figure> inWorld = figure_.As<Figure>();
    if (!inWorld) return;
    for (const Ref<MeshVisual>& visual : inWorld->Visuals()) {
        if (visual && layer) visual->layer = *layer;
        if (visual && order) visual->SetOrder(*order);
    }
}

}  // namespace tallivar
