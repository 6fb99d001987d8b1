#pragma once

#include <span>
#include <vector>

#include "engine/core/scene/Copy.h"
#include "game/common/Lists.h"
#include "game/common/SceneObjects.h"

namespace tallivar {

// Shows a list with copies of a component's object below one parent, one copy for each item. A subclass defines how an item is shown.
template <class T, class Data>
class InstanceContainer {
public:
    virtual ~InstanceContainer() = default;

    static void Describe(Fields<InstanceContainer>& f) {
        f("prefab", &InstanceContainer::prefab);
        f("parent", &InstanceContainer::parent);
        f("objects", &InstanceContainer::objects);
    }

    // Creates or destroys copies until there is one for each item, and shows the items.
    void SetDatas(std::span<const Data> datas) {
        SetInstancesNumber(objects, prefab.Get(), static_cast<int>(datas.size()), parent.Get());
        for (int index = 0; index < Count() && index < std::ssize(datas); ++index) {
            if (objects[index]) OnSetData(*objects[index], datas[index], index);
        }
    }
    virtual T& AddData(const Data& data) {
        T& copy = CreateInstance();
        objects.push_back(copy);
        OnSetData(copy, data, Count() - 1);
        return copy;
    }
    // Creates a copy that isn't stored in the container.
    T& CreateInstance() const { return Copy(*prefab, parent.Get()); }

    // Both destroy the objects of the removed copies
    template <class Match>
    void RemoveObject(Match match) {
        std::erase_if(objects, [&](const Ref<T>& copy) {
            if (copy && !match(*copy)) return false;
            if (copy) Destroy(copy->GetObject());
            return true;
        });
    }
    void Clear() {
        RemoveObject([](const T&) { return true; });
    }

    int Count() const { return static_cast<int>(objects.size()); }
    Ref<T> GetRandomItem() const { return GetRandom(objects); }
    // Shows or hides the copies, by means of their parent.
    void SetActive(bool active) const { parent->SetActive(active); }

    Ref<T> prefab;
    Ref<SceneObject> parent;
    std::vector<Ref<T>> objects;

protected:
    virtual void OnSetData(T& copy, const Data& data, int index) = 0;
};

}  // namespace tallivar
