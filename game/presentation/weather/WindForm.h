#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class WindSpawner;

enum class WindType { Normal, Circle, Tortuous };

// The path of a streak of wind: an arc, a loop or a winding line. The points are in world coordinates.
struct WindInfo {
    Vec3 start, end, middle;
    WindType type = WindType::Normal;
    float windTime = 0;
};

// A streak of wind. It moves to the next point of its path in each physics step, waits at the end, and is then over.
class WindForm : public Component {
public:
    static constexpr int mostPoints = 1000;

    float delayCloseTime = 1;
    Event<WindForm&> onMoveOver;

    // Prepare and start the streak. The spawner calls these functions in this order
    virtual void FormInit(const WindSpawner& spawner) {}
    void SetWindInfo(const WindInfo& info);
    // Shortens the path so that it ends just outside the spawner's limit box.
    void SetLimitSizePath(const WindSpawner& spawner);
    virtual void StartMove();

    const std::vector<Vec3>& Path() const { return path_; }

    void OnStep() override;
    static void Describe(Fields<WindForm>& f);

protected:
    virtual void OnArrived() {}

private:
    void AddCurve(std::initializer_list<Vec3> controls, int points);
    void EndAction() { onMoveOver.Raise(*this); }

    std::vector<Vec3> path_;
    size_t currentPosIndex_ = 0;
    bool isWaitingToClose_ = false;
};

}  // namespace tallivar
