#pragma once

#include "engine/render/materials/Shader.h"
#include "engine/render/materials/Values.h"

namespace tallivar {

// Restricts drawing to pixels that other pictures have marked in the stencil buffer, or to those that none has marked.
struct Stencil {
    // How "reference" must compare with a pixel's value in the stencil buffer for the pixel to be drawn. Data files store these numbers, so
    // they must never change.
    enum class Comparison { Off, Never, Less, Equal, LessOrEqual, Greater, NotEqual, GreaterOrEqual, Always };

    int reference = 0;
    Comparison comparison = Comparison::Off;
    bool writes = false;  // also writes "reference" into the stencil buffer, for each pixel that is drawn

    bool operator==(const Stencil&) const = default;
};

// A shader with values for its parameters: content/materials/NAME.json.
//
//     { "shader": "picture", "values": { "_Color": "#6bedff", "_LightIntensity": 5 }, "stencil": { "reference": 1, "comparison": 6 } }
class Material : public Asset {
public:
    void Read(const AssetFile& file, std::string bytes) override;

    // The material for a shader without changed values, shared by all who use that shader. Slow: keep the result instead of calling this
    // every frame.
    static AssetRef<Material> Plain(std::string_view shader);
    // Creates a changeable copy. For every value that isn't set on the copy, the original's value is used.
    static AssetRef<Material> CopyOf(const AssetRef<Material>& original);

    // The value of a shader parameter: the one in "covered" (values that a visual overrides), otherwise this material's, otherwise the
    // shader's default.
    ShaderValue Value(ValueName name, const Values* covered = nullptr) const {
        if (const ShaderValue* value = IsBare(covered) ? nullptr : Find(name, covered)) return *value;
        return shader ? shader.Get()->Default(name) : ShaderValue();
    }
    void Set(ValueName name, ShaderValue value) { values.Set(name, value); }
    bool Declares(ValueName name) const { return shader && shader->Declares(name); }
    const Sprite* BaseMap(const Values* covered = nullptr) const;
    // The stencil settings for drawing. The values _StencilRef and _StencilComp replace those of the material.
    Stencil StencilUnder(const Values* covered) const;
    // True if neither this material nor the visual ("covered") sets any value. Drawing is faster then, as for nearly all scenery.
    bool IsBare(const Values* covered) const { return values.Empty() && !original_ && (!covered || covered->Empty()); }

    AssetRef<Shader> shader;  // without one nothing is drawn
    Values values;
    Stencil stencil;

private:
    const ShaderValue* Find(ValueName name, const Values* covered) const;

    AssetRef<Material> original_;
};

}  // namespace tallivar
