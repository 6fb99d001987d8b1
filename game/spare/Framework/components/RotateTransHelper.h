#pragma once

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Base of components that align one of their object's axes with a force, as an arrow in flight.
class RotateTransHelper : public Component {
public:
    enum class VectorType { None, LockX, LockY, LockZ };

    VectorType vectorType = VectorType::None;
    float rotationSpeed = 1;
    Vec3 lookAxis{1, 0, 0};

    static void Describe(Fields<RotateTransHelper>& f);

protected:
    // Applies `lookAxis` and `vectorType`. Call it before the first LookQuaSet and after each change of these.
    void AxisSet();
    Quat LookQuaSet(Vec3 currentForce) const;

private:
    Quat toUp_, toForward_;
};
ENUM_NAMES(RotateTransHelper::VectorType, None, LockX, LockY, LockZ);

}  // namespace tallivar
