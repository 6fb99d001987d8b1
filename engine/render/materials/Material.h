#pragma once

#include "engine/render/materials/Shader.h"
#include "engine/render/materials/Values.h"

namespace tallivar {

// Draws only where another picture has marked the screen, or where none has.
struct Stencil {
    // Data files hold these numbers.
    enum class Comparison { Off, Never, Less, Equal, LessOrEqual, Greater, NotEqual, GreaterOrEqual, Always };

    int reference = 0;
    Comparison comparison = Comparison::Off;
    bool writes = false;  // marks the pixels that it draws with the reference value

    bool operator==(const Stencil&) const = default;
};

// A shader with values for its parameters: content/materials/NAME.json.
//
//     { "shader": "picture", "values": { "_Color": "#6bedff", "_LightIntensity": 5 }, "stencil": { "reference": 1, "comparison": 6 } }
class Material : public Asset {
public:
    void Read(const AssetFile& file, std::string bytes) override;

    // The shared material for a shader without changed values. Slow: keep the result instead of calling this every frame.
    static AssetRef<Material> Plain(std::string_view shader);
    // A copy uses its original's values for everything that it doesn't set itself.
    static AssetRef<Material> CopyOf(const AssetRef<Material>& original);

    // The overriding value, otherwise this material's, otherwise the shader's default.
    ShaderValue Value(ValueName name, const Values* covered = nullptr) const {
        if (const ShaderValue* value = IsBare(covered) ? nullptr : Find(name, covered)) return *value;
        return shader ? shader.Get()->Default(name) : ShaderValue();
    }
    void Set(ValueName name, ShaderValue value) { values.Set(name, value); }
    bool Declares(ValueName name) const { return shader && shader->Declares(name); }
    const Sprite* BaseMap(const Values* covered = nullptr) const;
    // The stencil settings, with _StencilRef and _StencilComp applied.
    Stencil StencilUnder(const Values* covered) const;
    // True if no value was ever set. This is a shortcut for nearly all scenery.
    bool IsBare(const Values* covered) const { return values.Empty() && !original_ && (!covered || covered->Empty()); }

    AssetRef<Shader> shader;  // without one nothing is drawn
    Values values;
    Stencil stencil;

private:
    const ShaderValue* Find(ValueName name, const Values* covered) const;

    AssetRef<Material> original_;
};

}  // namespace tallivar
