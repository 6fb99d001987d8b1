#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/render/materials/Values.h"

namespace tallivar {

// What colours the pixels of a quad: content/shaders/NAME.glsl, a fragment shader of OpenGL ES 3.0 that writes "result", premultiplied.
// What it can read stands in gpu/ShaderSource.h. It names its values so:
//
//     #pragma takes _Color _LightIntensity       // those that the engine brings along
//     uniform vec4 _RimColor = vec4(1, 0, 0, 1);  // its own: float, vec2, vec3 or vec4, with a default or without
//     shared uniform vec4 _Balls[64];             // one value, or an array of vec4, for all who draw with it: see SetShared
class Shader : public Asset {
public:
    struct Uniform {
        ValueName name;
        std::string spelling;
        int numbers = 1;
        ShaderValue initial;
        int length = 1;  // of a shared array
        mutable int location = -1;
    };

    ~Shader() override;
    void Read(const AssetFile& file, std::string bytes) override;

    bool Declares(ValueName name) const;
    ShaderValue Default(ValueName name) const {
        if (name == values::colour) return Colour::white;
        if (name == values::lightIntensity) return 1.f;
        if (name == values::baseMapWindow) return Vec4(1, 1, 0, 0);
        return InitialOf(name);
    }
    std::span<const Uniform> Uniforms() const { return uniforms_; }

    // Compiles it now, so that its first draw needn't wait. Without a screen it does nothing.
    void Prepare() const;
    // For drawing, with one value for each uniform. It is compiled at the first call; false, and logged once, if that fails.
    bool Use(std::span<const Vec4> values) const;

    // Values that every shader gets which declares them as shared.
    static void SetShared(ValueName name, std::span<const Vec4> values);
    static void SetShared(ValueName name, ShaderValue value) { SetShared(name, std::span(&value.vector, 1)); }

private:
    ShaderValue InitialOf(ValueName name) const;
    void ReadLine(std::string line);
    void Compile() const;

    std::string source_;
    std::vector<ValueName> takes_;
    std::vector<Uniform> uniforms_, sharedUniforms_;
    mutable unsigned program_ = 0;
    mutable bool compiled_ = false;
};

}  // namespace tallivar
