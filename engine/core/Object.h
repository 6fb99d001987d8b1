#pragma once

namespace tallivar {

// The base of scene objects, components and assets.
class Object {
public:
    virtual ~Object() = default;
};

}  // namespace tallivar
