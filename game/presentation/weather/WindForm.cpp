#include "game/presentation/weather/WindForm.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/effects/Trail.h"
#include "game/common/geometry/Bezier.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/presentation/weather/WindSpawner.h"

namespace tallivar {

void WindForm::Describe(Fields<WindForm>& f) { f("delayCloseTime", &WindForm::delayCloseTime); }
REGISTER(WindForm);

void WindForm::SetWindInfo(const WindInfo& info) {
    const auto& [start, end, middle, type, windTime] = info;
    const Vec3 way = end - start, mirrored = start + end - middle;
    const int steps = static_cast<int>(Clamp<float>(windTime / Time::step + 1e-3f, 0, mostPoints));
    Random& dice = The<CosmeticRandom>();

    path_.clear();
    if (type == WindType::Normal) {
        AddCurve({start, middle, end}, steps);
    } else if (type == WindType::Circle) {
        const int half = std::min(steps / 2 + 1, mostPoints / 2);
        const float back = dice.Range(0.1f, 0.3f), ahead = dice.Range(back, 0.3f) + 0.5f;
        AddCurve({start, start + way * ahead, mirrored + way * back, mirrored}, half);
        AddCurve({mirrored, mirrored - way * back, end - way * ahead, end}, half);
    } else {
        AddCurve({start, middle - way * dice.Range(0.1f, 0.4f), mirrored, middle + way * dice.Range(0.1f, 0.4f), end}, steps);
    }
}

void WindForm::AddCurve(std::initializer_list<Vec3> controls, int points) {
    for (int i = 0; i < points; ++i) path_.push_back(BezierPoint(controls, InverseLerp(0, points - 1, i)));
}

void WindForm::SetLimitSizePath(const WindSpawner& spawner) {
    if (path_.empty()) return;
    for (size_t i = path_.size() - 1; i > 0; --i) {
        if (spawner.IsWithinLimit(path_[i])) return path_.resize(std::min(i + 2, path_.size()));
    }
    path_.pop_back();
}

void WindForm::StartMove() {
    CancelCalls();
    isWaitingToClose_ = false;
    currentPosIndex_ = 0;
    if (!path_.empty()) GetObject().SetPosition(path_.front());
}

void WindForm::OnStep() {
    if (++currentPosIndex_ < path_.size()) return GetObject().SetPosition(path_[currentPosIndex_]);
    if (std::exchange(isWaitingToClose_, true)) return;
    OnArrived();
    Call(&WindForm::EndAction, delayCloseTime);
}

namespace {

// A streak that is drawn by the `Trail` on its object.
class WindFormTrail final : public WindForm {
public:
    void FormInit(const WindSpawner& spawner) override {
        Trail& trail = GetObject().Need<Trail>();
        trail.widthFactor = spawner.Varied(spawner.windWidth);
        trail.life = spawner.Varied(spawner.trailTime);
        trail.gradient = spawner.windColor;
    }
};
REGISTER(WindFormTrail);

// A streak that is shown by a state machine. One of its parameters is 1 while the streak moves, another selects its appearance.
class WindFormAnimator final : public WindForm {
public:
    static void Describe(Fields<WindFormAnimator>& f) {
        f.Base<WindForm>();
        f("parameterStr", &WindFormAnimator::parameterStr);
        f("stateStr", &WindFormAnimator::stateStr);
        f("stateRange", &WindFormAnimator::stateRange);
    }

    std::string parameterStr, stateStr;
    int stateRange = 1;

    void StartMove() override {
        WindForm::StartMove();
        SetValue(parameterStr, 1);
        SetValue(stateStr, The<CosmeticRandom>().Range(0, stateRange + 1));
    }

private:
    void OnArrived() override { SetValue(parameterStr, 0); }

    void SetValue(const std::string& name, int value) const {
        if (StateMachine* animator = GetObject().InChildren<StateMachine>()) animator->SetFloat(name, static_cast<float>(value));
    }
};
REGISTER(WindFormAnimator);

}  // namespace
}  // namespace tallivar
