#pragma once

#include <cstdint>

namespace tallivar {

// For every class that describes its fields: see fields/Fields.h.
template <class T>
class Fields;

using ObjectId = std::uint64_t;

// An object's id and its place in the table of living objects, in one number. 0 stands for no object.
class ObjectKey {
public:
    constexpr ObjectKey() = default;

    ObjectId Id() const { return bits_ >> placeBits; }
    bool Lives() const { return living_[Place()] == bits_; }
    auto operator<=>(const ObjectKey&) const = default;

private:
    friend class Object;
    friend class RefBase;
    static constexpr int placeBits = 24;

    std::uint32_t Place() const { return bits_ & ((1u << placeBits) - 1); }

    std::uint64_t bits_ = 0;
    static const std::uint64_t* living_;
};

// Anything that can die while others still point at it: scene objects, components, assets, and any plain class that listens or is
// pointed at. Objects are made and used on the game's thread alone. A copy is another object.
class Object {
public:
    Object();
    Object(const Object&) : Object() {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object() { Retire(); }

    // Counts up from 1 and is never used again.
    ObjectId Id() const { return key_.Id(); }
    ObjectKey Identity() const { return key_; }
    // True for a destroyed object whose memory still waits for the end of the frame.
    bool IsGone() const { return !key_.Lives(); }

protected:
    // From here on every reference to this object is none.
    void Retire();

private:
    ObjectKey key_;
};

}  // namespace tallivar
