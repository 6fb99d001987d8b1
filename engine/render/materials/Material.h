#pragma once

#include "engine/render/materials/Shader.h"
#include "engine/render/materials/Values.h"

namespace tallivar {

// Lets a picture through only where another has marked the screen, or where it hasn't.
struct Stencil {
    // Data files hold these numbers.
    enum class Comparison { Off, Never, Less, Equal, LessOrEqual, Greater, NotEqual, GreaterOrEqual, Always };

    int reference = 0;
    Comparison comparison = Comparison::Off;
    bool writes = false;  // marks what it draws with the reference

    bool operator==(const Stencil&) const = default;
};

// A shader with values: content/materials/NAME.json.
//
//     { "shader": "picture", "values": { "_Color": "#6bedff", "_LightIntensity": 5 }, "stencil": { "reference": 1, "comparison": 6 } }
class Material : public Asset {
public:
    void Read(const AssetFile& file, std::string bytes) override;

    // The one material that everybody shares who wants this shader as it is. Not for the frame path: keep the answer.
    static AssetRef<Material> Plain(std::string_view shader);
    // A copy follows its original in all values that it hasn't set itself.
    static AssetRef<Material> CopyOf(const AssetRef<Material>& original);

    // The covered value, else this material's, else the shader's default.
    ShaderValue Value(ValueName name, const Values* covered = nullptr) const {
        if (const ShaderValue* value = IsBare(covered) ? nullptr : Find(name, covered)) return *value;
        return shader ? shader.Get()->Default(name) : ShaderValue();
    }
    void Set(ValueName name, ShaderValue value) { values.Set(name, value); }
    bool Declares(ValueName name) const { return shader && shader->Declares(name); }
    const Sprite* BaseMap(const Values* covered = nullptr) const;
    // With _StencilRef and _StencilComp laid over it.
    Stencil StencilUnder(const Values* covered) const;
    // No value was ever set, so there is none to look for. That is so for nearly all scenery.
    bool IsBare(const Values* covered) const { return values.Empty() && !original_ && (!covered || covered->Empty()); }

    AssetRef<Shader> shader;  // Without one nothing is drawn.
    Values values;
    Stencil stencil;

private:
    const ShaderValue* Find(ValueName name, const Values* covered) const;

    AssetRef<Material> original_;
};

}  // namespace tallivar
