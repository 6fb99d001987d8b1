#pragma once

#include <compare>
#include <cstdint>

namespace tallivar {

// The object with which a class describes its fields: see fields/Fields.h.
template <class T>
class Fields;

using ObjectId = std::uint64_t;

// An object's id and its index in the table of existing objects, packed into one number. 0 stands for no object.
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

// Base of everything that can be destroyed while others still refer to it: scene objects, components, assets, and any class that listens to
// events. Objects are created and used on the game's thread only. A copy is a new object with its own id.
class Object {
public:
    Object();
    Object(const Object&) : Object() {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object() { Retire(); }

    // The object's number. Numbers count up from 1 and are never reused.
    ObjectId Id() const { return key_.Id(); }
    ObjectKey Identity() const { return key_; }
    // True for a destroyed object whose memory hasn't been released yet. That happens at the end of the frame.
    bool IsGone() const { return !key_.Lives(); }

protected:
    // Makes all references to this object null.
    void Retire();

private:
    ObjectKey key_;
};

}  // namespace tallivar
