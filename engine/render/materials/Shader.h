#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/render/materials/Values.h"

namespace tallivar {

// A fragment shader from content/shaders/NAME.glsl, in the GLSL of OpenGL ES 3.0. It writes "result", premultiplied. gpu/ShaderSource.h
// lists its inputs. It declares its parameters like this:
//
//     #pragma takes _Color _LightIntensity       // parameters that the engine defines
//     uniform vec4 _RimColor = vec4(1, 0, 0, 1);  // its own: float, vec2, vec3 or vec4, with or without a default
//     shared uniform vec4 _Balls[64];             // a value or an array of vec4 that all users of the shader share: see SetShared
class Shader : public Asset {
public:
    struct Uniform {
        ValueName name;
        std::string spelling;
        int numbers = 1;
        ShaderValue initial;
        int length = 1;  // the number of items if it is an array, which only shared uniforms can be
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

    // Compiles the shader now, so that its first draw call doesn't have to wait. Does nothing without a display.
    void Prepare() const;
    // Activates the shader for the next draw call, with a value for each uniform. Compiles it on the first call. If that fails, logs it
    // once and returns false.
    bool Use(std::span<const Vec4> values) const;

    // Sets a parameter for every shader that declares it as shared.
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
