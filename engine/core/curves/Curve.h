#pragma once

#include <initializer_list>
#include <vector>

namespace tallivar {

// A curve through keys, for values that change smoothly over time: the arc of a jump, the volume of a fade.
class Curve {
public:
    // Which tangent weights of a key are used. An unused weight is a third of the distance to the neighbouring key, as in a Hermite curve.
    enum class Weighted { None, In, Out, Both };

    // A point of the curve. Its tangents are slopes: with both at 0 the curve eases in and out of the key. An infinite slope holds the
    // value until the next key.
    struct Key {
        float time = 0, value = 0;
        float inTangent = 0, outTangent = 0;
        float inWeight = 0, outWeight = 0;
        Weighted weighted = Weighted::None;

        bool operator==(const Key&) const = default;
    };

    // Creates a curve from its keys, which may come in any order. Without keys it is empty.
    Curve() = default;
    explicit Curve(std::vector<Key> keys);
    Curve(std::initializer_list<Key> keys) : Curve(std::vector<Key>(keys)) {}
    static Curve Linear(float fromTime = 0, float fromValue = 0, float toTime = 1, float toValue = 1);
    static Curve EaseInOut(float fromTime = 0, float fromValue = 0, float toTime = 1, float toValue = 1);
    static Curve Constant(float value) { return {Key{0, value}}; }

    // The curve's value at this time. Before the first key and after the last one, it is that key's value. An empty curve returns 0.
    float Evaluate(float time) const { return keys_.size() == 1 ? keys_.front().value : Search(time); }

    // The keys, ordered by time. AddKey returns the new key's index, or -1 if there is a key at that time already.
    const std::vector<Key>& Keys() const { return keys_; }
    bool Empty() const { return keys_.empty(); }
    int AddKey(const Key& key);
    void RemoveKey(int index);

    bool operator==(const Curve&) const = default;

private:
    float Search(float time) const;

    std::vector<Key> keys_;
};

}  // namespace tallivar
