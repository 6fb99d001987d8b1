// Effects that change the whole picture after it has been drawn. Such a pass runs while it is enabled and its settings have a visible
// effect.
#pragma once

#include "engine/core/fields/EnumNames.h"
#include "engine/render/materials/ScreenPass.h"

namespace tallivar {

// A screen effect with its own material, which is created from a shader on first use.
class ShadedPass : public ScreenPass {
public:
    const Material& Prepare() final;

    // Compiles the shader, so that the first picture with it isn't delayed.
    void OnCreated() override;

protected:
    ShadedPass(const char* shader, int defaultNumber) : shader_(shader) { number = defaultNumber; }
    // Copies the settings to the material, limited to their valid ranges.
    virtual void WriteValues(Material& material) const = 0;

private:
    const char* shader_;
    AssetRef<Material> material_;
};

// Distorts the picture with waves, like hot air: all of it, or increasingly with the distance from a centre. If several of these are
// enabled, only the one with the highest `volumePriority` runs.
class DesertHeatHaze : public ShadedPass {
public:
    static constexpr float leastIntensity = 0.0001f;

    struct Settings {
        bool fullScreen = true;
        float intensity = 0;  // how far the picture is shifted, up to 0.05 of its size
        float speed = 1.2f;
        float noiseScale = 90;
        float centerRadius = 0.18f, edgeFeather = 0.65f, edgePower = 1.5f;
        float centerX = 0.5f, centerY = 0.5f;

        static void Describe(Fields<Settings>& f);
    };

    DesertHeatHaze() : ShadedPass("heat_haze", 550) {}

    Settings settings;
    float volumePriority = 0;

    bool IsActive() const override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<DesertHeatHaze>& f);

private:
    void WriteValues(Material& material) const override;
};

// The look of an old film: sepia, grain, scratches and a jumping frame.
class OldMovie : public ShadedPass {
public:
    struct Settings {
        float time = 1;
        float sideFade = 1, noiseFade = 1;
        float distortion = 0, shake = 0;
        bool exposure = false;

        static void Describe(Fields<Settings>& f);
    };

    OldMovie() : ShadedPass("old_movie", 560) {}

    Settings settings;

    bool IsActive() const override { return settings.distortion > 0 || settings.shake > 0; }
    static void Describe(Fields<OldMovie>& f);

private:
    void WriteValues(Material& material) const override;
};

enum class MotionBlurMode { CameraOnly, CameraAndObjects };
ENUM_NAMES(MotionBlurMode, CameraOnly, CameraAndObjects);
enum class MotionBlurQuality { Low, Medium, High };
ENUM_NAMES(MotionBlurQuality, Low, Medium, High);

// Blurs the picture towards its middle. The blur's length is `intensity` times `clamp`. Both values of `mode` look the same.
class MotionBlur : public ShadedPass {
public:
    struct Settings {
        MotionBlurMode mode = MotionBlurMode::CameraOnly;
        MotionBlurQuality quality = MotionBlurQuality::Low;
        float intensity = 0.5f;  // 0 to 1
        float clamp = 0.05f;     // the blur's length at the edges if `intensity` is 1: 0 to 0.2 of the picture

        static void Describe(Fields<Settings>& f);
    };

    MotionBlur() : ShadedPass("motion_blur", 570) {}

    Settings settings;

    bool IsActive() const override { return settings.intensity > 0 && settings.clamp > 0; }
    static void Describe(Fields<MotionBlur>& f);

private:
    void WriteValues(Material& material) const override;
};

// Covers the picture with ink except for a round hole, which shrinks as the intensity rises from `unseenAt` to 1.
class MaskPass : public ShadedPass {
public:
    MaskPass() : ShadedPass("round_mask", 580) {}

    float intensity = 0, unseenAt = 0;
    Vec2 center{0.5f};  // the middle of the hole in the ink, from (0, 0) at the lower left corner of the screen to (1, 1)

    bool IsActive() const override { return intensity > unseenAt; }
    static void Describe(Fields<MaskPass>& f);

private:
    void WriteValues(Material& material) const override;
};

}  // namespace tallivar
