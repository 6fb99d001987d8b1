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

// The way of one streak: an arc, a loop or a winding line. The points are in the world.
struct WindInfo {
    Vec3 start, end, middle;
    WindType type = WindType::Normal;
    float windTime = 0;
};

// One streak of wind. It goes one point of its path in each physics step, waits, and is over.
class WindForm : public Component {
public:
    static constexpr int mostPoints = 1000;

    float delayCloseTime = 1;
    Event<WindForm&> onMoveOver;

    // The spawner calls these, in this order
    virtual void FormInit(const WindSpawner& spawner) {}
    void SetWindInfo(const WindInfo& info);
    // Ends the path one point after it has left the spawner's limit box.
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
