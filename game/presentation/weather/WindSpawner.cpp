#include "game/presentation/weather/WindSpawner.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {

void WindSpawner::Describe(Fields<WindSpawner>& f) {
    f("dir", &WindSpawner::dir);
    f("windLength", &WindSpawner::windLength);
    f("windWidth", &WindSpawner::windWidth);
    f("windSpeed", &WindSpawner::windSpeed);
    f("trailTime", &WindSpawner::trailTime);
    f("offset", &WindSpawner::offset);
    f("frequency", &WindSpawner::frequency);
    f("windColor", &WindSpawner::windColor);
    f("windPrefab", &WindSpawner::windPrefab);
    f("size", &WindSpawner::size);
    f("needLimitOver", &WindSpawner::needLimitOver);
    f("limitOverCenter", &WindSpawner::limitOverCenter);
    f("limitOverSize", &WindSpawner::limitOverSize);
}
REGISTER(WindSpawner);

float WindSpawner::Varied(float nominal) const { return nominal * The<CosmeticRandom>().Range(1 - offset, 1 + offset); }

bool WindSpawner::IsWithinLimit(Vec3 worldPoint) const {
    return Bounds::Around(limitOverCenter, limitOverSize).Contains(GetObject().ToLocal(worldPoint));
}

void WindSpawner::OnFrame() { UpdateWind(Time::Delta()); }

void WindSpawner::UpdateWind(float deltaTime) {
    if (!windPrefab) return;
    for (owed_ += frequency * deltaTime; owed_ >= 1; --owed_) SpawnWindForm();
}

WindInfo WindSpawner::SpawnWindInfo() const {
    Random& dice = The<CosmeticRandom>();
    const Vec3 start = GetObject().ToWorld((Vec3{dice.Value(), dice.Value(), dice.Value()} - 0.5f) * size);
    const float length = Varied(windLength);
    const auto type = static_cast<WindType>(dice.Range(0, static_cast<int>(WindType::Tortuous) + 1));
    const float speed = Varied(windSpeed);

    const Vec3 along = Normalised(GetObject().Rotation() * dir), down(0, -1, 0);
    const Vec3 end = start + along * length, sag = Normalised(down - along * glm::dot(down, along));
    return {start, end, (start + end) / 2.f + sag * (length / 4), type, speed > 0 ? length / speed : 0};
}

void WindSpawner::SpawnWindForm() {
    if (!cache_) cache_.emplace(&windPrefab->Root(), &GetObject());
    const WindInfo info = SpawnWindInfo();
    const Ref<WindForm> form = cache_->Spawn();
    if (!form) return;

    form->GetObject().SetActive(true);
    form->onMoveOver.Add(this, &WindSpawner::DeCreateForm);
    form->FormInit(*this);
    form->SetWindInfo(info);
    if (needLimitOver) form->SetLimitSizePath(*this);
    form->StartMove();
}

void WindSpawner::DeCreateForm(WindForm& form) {
    form.onMoveOver.RemoveAllOf(this);
    form.GetObject().SetActive(false);
    cache_->Despawn(form);
}

}  // namespace tallivar
