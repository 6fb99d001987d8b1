// The GLSL code that all shaders share. It must match Vertex and DrawRow.
#pragma once

namespace tallivar::shaderSource {

// The texture units at which shaders find the values of each DrawRow, the pages of all sprites, the texture passed to DrawList::Use, and
// the texture array passed to DrawList::SetOwnPages.
constexpr int rowsUnit = 0, pagesUnit = 1, tileUnit = 2, ownUnit = 3;

// The layout of the texture that passes the values of each DrawRow to the shader.
constexpr int texelsInRow = 5, rowsInLine = 128;

// The difference in depth between one quad and the next, which is closer. So the depth test only rejects quads that share a depth
// intentionally.
constexpr float depthStep = 1.f / (1 << 19);

constexpr const char* vertex = R"(#version 300 es
uniform highp sampler2D rows;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 colour;
layout(location = 3) in uint row;
layout(location = 4) in vec2 pageAndFree;

out vec2 vPoint, vPlace;
out vec4 vColour;
flat out vec4 vValues;
flat out vec3 vRowColour;
flat out float vPage, vFree, vLight;

vec4 Row(int texel) {
    return texelFetch(rows, ivec2(int(row % 128u) * 5 + texel, row / 128u), 0);
}

void main() {
    vec4 origin = Row(0), right = Row(1), up = Row(2), tint = Row(3);
    vec3 clip = origin.xyz + right.xyz * position.x + up.xyz * position.y;
    float ownDepth = 1. - float(gl_VertexID / 4 + 1) / 524288.;
    gl_Position = origin.w == 0. ? vec4(clip.xy, ownDepth * clip.z, clip.z) : vec4(clip.xy / clip.z, origin.w, 1.);

    vPoint = position;
    vPlace = place / 32768.;
    vColour = colour * vec4(tint.rgb, tint.a + up.w * position.y);
    vRowColour = tint.rgb;
    vValues = Row(4);
    vPage = pageAndFree.x;
    vFree = pageAndFree.y;
    vLight = right.w;
}
)";

// The code that is put before the text of every shader file.
constexpr const char* prelude = R"(#version 300 es
precision highp float;
uniform mediump sampler2DArray pages;  // the pages of all sprites
uniform mediump sampler2DArray own;    // the texture array passed to DrawList::SetOwnPages, such as the glyphs of texts
uniform mediump sampler2D tile;        // the texture passed to DrawList::Use, such as a repeating drawing

in vec2 vPoint;        // the point in the space of the visual that is drawn
in vec2 vPlace;        // the point on the sprite's page, in fractions
in vec4 vColour;       // the colour of the vertex times that of its DrawRow, not premultiplied
flat in vec4 vValues;  // the values of the DrawRow; their meaning depends on the shader
flat in vec3 vRowColour;
flat in float vPage, vFree, vLight;
out vec4 result;

// Drawings are usually shown slightly smaller than they were baked. This bias keeps them sharp.
const float sharper = -.5;

vec4 Picture() {
    vec4 picture = texture(pages, vec3(vPlace, vPage), sharper);
    return vPage == 255. ? vec4(1.) : picture;
}

// Applies the shader values _Color and _LightIntensity to a colour of the picture.
vec4 Lit(vec4 picture) {
    vec3 lit = mix(picture.rgb * vColour.rgb * min(vLight, 1.), picture.a * vRowColour, clamp((vLight - 1.) / 4., 0., 1.));
    return vec4(lit, picture.a) * clamp(vColour.a, 0., 1.);
}
#line 1
)";

}  // namespace tallivar::shaderSource
