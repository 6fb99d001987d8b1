#pragma once

#include <optional>

#include "engine/core/curves/Gradient.h"
#include "engine/core/fields/Asset.h"
#include "game/Framework/pools/SceneObjectPool.h"
#include "game/presentation/weather/WindForm.h"

namespace tallivar {

class Template;

// Continuously creates streaks of wind within a box. Its directions and boxes are relative to its object.
class WindSpawner : public Component {
public:
    AssetRef<Template> windPrefab;
    float frequency = 10;  // streaks per second
    // The size of the box around the object in which streaks start.
    Vec3 size;
    Vec3 dir{1, 0, 0};

    // The average values of the streaks. Those of each single one differ by up to the fraction `offset`
    float windLength = 10, windWidth = 0.3f, windSpeed = 8, trailTime = 0.5f;
    float offset = 0.2f;
    float Varied(float nominal) const;
    Gradient windColor;

    // Whether streaks end when they leave the box that the next two fields describe.
    bool needLimitOver = false;
    Vec3 limitOverCenter, limitOverSize;
    bool IsWithinLimit(Vec3 worldPoint) const;

    void UpdateWind(float deltaTime);
    WindInfo SpawnWindInfo() const;

    void OnFrame() override;
    static void Describe(Fields<WindSpawner>& f);

private:
    void SpawnWindForm();
    void DeCreateForm(WindForm& form);

    std::optional<SceneObjectPool<WindForm>> cache_;
    float owed_ = 0;
};

}  // namespace tallivar
