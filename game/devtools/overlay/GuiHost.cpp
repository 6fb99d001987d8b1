/*
 * Draws Dear ImGui windows through the engine's own painter, with one ImGui context shared by all
 * enabled panels. The first panel to start creates the host object, and panels are in a roster
 * while enabled. Each frame the host passes in the input, lets the panels build their windows and
 * renders them to draw lists; painting and hit tests then read that result. ImGui counts pixels
 * from the top left, while the engine's y axis points up, so positions are flipped on the way in
 * and out.
 */
#include "game/devtools/overlay/GuiHost.h"

#include <imgui.h>
#include <imgui_internal.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <limits>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/input/Controls.h"
#include "engine/input/Devices.h"
#include "engine/render/Area.h"
#include "engine/render/Vertex.h"
#include "engine/render/materials/Texture.h"
#include "engine/text/Fonts.h"
#include "engine/ui/drawing/Painter.h"
#include "engine/ui/places/Canvas.h"

namespace tallivar {
namespace {

constexpr int guiCanvasOrder = 3000;
constexpr float guiFontPixels = 26;
// The characters of the debugger's labels. The font includes these and the 2500 most common ones.
constexpr const char* rareGuiLetters =
    "内存系统分辨率质量环境总已占用空闲中堆卸载未使的资源垃圾回收操作处理器数显卡类型标识供应商码设备模式名称全屏图形最低高降一级提升项目版"
    "本公司关闭退出程序：";

Vec2 VecOf(ImVec2 vector) { return {vector.x, vector.y}; }

// The texture of a triangle is never rotated, so the painter can derive texture coordinates from positions. Corners can therefore be moved
// for clipping.
void PaintGuiTriangle(Painter& painter, const Texture& font, const std::array<ImDrawVert, 3>& corners, const ImVec4& clip,
                      const Area& box) {
    Vec2 low(std::numeric_limits<float>::max()), high = -low, lowPlace(1), highPlace(0);
    std::array<Vertex, 3> vertices;
    const Vec2 screen = VecOf(ImGui::GetIO().DisplaySize);
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Vec2 position = VecOf(corners[i].pos), place = VecOf(corners[i].uv);
        low = glm::min(low, position), high = glm::max(high, position);
        lowPlace = glm::min(lowPlace, place), highPlace = glm::max(highPlace, place);
        const Vec2 share = glm::min(glm::max(position, Vec2(clip.x, clip.y)), Vec2(clip.z, clip.w)) / screen;
        vertices[i] = {box.min + Vec2(share.x, 1 - share.y) * box.Size(), {}, corners[i].col};
    }
    // Texture units per pixel, from the triangle's unclipped corners. The lower limit prevents a
    // division by zero for a triangle without width or height. With x from 100 to 120 and texture
    // x from 0.2 to 0.3, this is 0.005, so the texture would start at 0.2 - 100 * 0.005 = -0.3 on
    // the screen's left edge and reach 4.7 at the right edge of a 1000-pixel screen.
    const Vec2 perPixel = (highPlace - lowPlace) / glm::max(high - low, Vec2(1e-3f));
    const Vec2 topLeft = lowPlace - low * perPixel, bottomRight = topLeft + screen * perPixel;
    painter.UseTexture(font, {{topLeft.x, bottomRight.y}, {bottomRight.x, topLeft.y}});
    painter.AddTriangle(vertices[0], vertices[1], vertices[2]);
}

}  // namespace

void GuiPanel::OnEnabled() { The<Roster<GuiPanel>>().Add(*this); }
void GuiPanel::OnDisabled() { The<Roster<GuiPanel>>().Remove(*this); }

void GuiPanel::OnStarted() {
    if (Scenes::Find<GuiHost>()) return;
    SceneObject& object = SceneObject::Make("GuiHost");
    Scenes::Keep(object);
    object.Add<Canvas>().SetOrder(guiCanvasOrder);
    object.Add<GuiHost>();
}

GuiHost::~GuiHost() {
    // font_ is set at the end of OnCreated, so without it there may be no context to destroy.
    if (font_) ImGui::DestroyContext();
}

void GuiHost::OnCreated() {
    ImGui::CreateContext();
    ImGui::GetIO().IniFilename = nullptr;
    ImGui::GetStyle().ScaleAllSizes(2);
    // Textured lines may have slanted texture coordinates, which PaintGuiTriangle cannot derive
    // from positions.
    ImGui::GetStyle().AntiAliasedLinesUseTex = false;
    LoadFont();
}

void GuiHost::LoadFont() {
    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    ImFontGlyphRangesBuilder letters;
    letters.AddRanges(atlas.GetGlyphRangesChineseSimplifiedCommon());
    // Characters in neither set are drawn as a fallback glyph, so a new label with a rarer one
    // needs it added to rareGuiLetters.
    letters.AddText(rareGuiLetters);
    ImVector<ImWchar> ranges;
    letters.BuildRanges(&ranges);
    ImFontConfig config;
    config.FontNo = Fonts::FaceIndex(Font::Body);
    config.OversampleH = 1;
    atlas.AddFontFromFileTTF(Fonts::File(Font::Body).c_str(), guiFontPixels, &config, ranges.Data);

    unsigned char* alphas = nullptr;
    Vec2Int size;
    // This builds the atlas, so `ranges` must live until here. The pixels belong to the atlas and
    // are copied below.
    atlas.GetTexDataAsAlpha8(&alphas, &size.x, &size.y);
    std::vector<std::uint32_t> premultiplied(alphas, alphas + size.x * size.y);
    // Copies the alpha into all four bytes, which gives white with premultiplied alpha: 0x80
    // becomes 0x80808080.
    for (std::uint32_t& pixel : premultiplied) pixel *= 0x01010101u;
    font_ = std::make_shared<Texture>(size, premultiplied.data());
}

void GuiHost::FeedInput() {
    const Devices& devices = The<Devices>();
    const auto touches = devices.Touches();
    const Vec2 screen = The<Screen>().Size(), pointer = touches.empty() ? devices.MousePosition() : touches[0].position;
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {screen.x, screen.y};
    // ImGui requires a time step above zero, even if no time has passed.
    io.DeltaTime = std::max(Time::UnscaledDelta(), 1e-4f);
    io.MousePos = {pointer.x, screen.y - pointer.y};
    io.MouseDown[0] = touches.empty() ? devices.Held(MouseControl::LeftButton) : !touches[0].IsOver();
    io.MouseWheel = devices.Wheel().y;
}

void GuiHost::OnLate() {
    FeedInput();
    ImGui::NewFrame();
    The<Roster<GuiPanel>>().ForEach([](GuiPanel& panel) { panel.OnGUI(); });
    ImGui::Render();
}

void GuiHost::Paint(Painter& painter) {
    const ImDrawData* drawn = ImGui::GetDrawData();
    if (!drawn) return;
    for (int index = 0; index < drawn->CmdListsCount; ++index) {
        const ImDrawList* list = drawn->CmdLists[index];
        for (const ImDrawCmd& command : list->CmdBuffer) {
            // Indexes count from the start of the list's vertex buffer, as the host does not
            // announce support for vertex offsets to ImGui.
            const auto corner = [&](unsigned i) { return list->VtxBuffer[list->IdxBuffer[command.IdxOffset + i]]; };
            for (unsigned i = 0; i < command.ElemCount; i += 3)
                PaintGuiTriangle(painter, *font_, {corner(i), corner(i + 1), corner(i + 2)}, command.ClipRect, GetRect().Box());
        }
    }
}

bool GuiHost::IsSolidAt(Vec2 point) const {
    const Area box = GetRect().Box();
    const Vec2 share = (point - box.min) / box.Size(), pixel = Vec2(share.x, 1 - share.y) * VecOf(ImGui::GetIO().DisplaySize);
    return std::ranges::any_of(ImGui::GetCurrentContext()->Windows, [&](const ImGuiWindow* window) {
        return window->Active && !window->Hidden && window->OuterRectClipped.Contains(ImVec2(pixel.x, pixel.y));
    });
}

}  // namespace tallivar
