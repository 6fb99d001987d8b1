/*
 * Tests helpers of the development tools: running programs, working on another thread, capturing
 * and loading images, and writing the C++ class of a screen from its template. The fixture runs an
 * offscreen app, because results from other threads and programs reach their callbacks while
 * frames are played. Tests of such work start it, call PlayUntil until the result or a logged
 * error is there, and then compare. The files they write go into a folder inside the app's data.
 */
#include <gmock/gmock.h>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/System.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Camera.h"
#include "engine/render/materials/Texture.h"
#include "game/common/data/Files.h"
#include "game/devtools/desk/DeskFiles.h"
#include "game/devtools/desk/Images.h"
#include "game/devtools/desk/Processes.h"
#include "game/devtools/desk/ScreenScript.h"
#include "game/devtools/desk/ThreadUtils.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct DeskTest : testing::Test {
    // Plays frames in real time, because other threads and programs need it.
    void PlayUntil(const std::function<bool()>& done) {
        // Gives up after 5000 frames, at least 10 seconds, without failing, so callers must check
        // the result themselves.
        for (int frame = 0; frame < 5000 && !done(); ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            app.Step();
        }
    }

    LogTrace log;
    App app{{.display = Display::Offscreen, .size = Vec2Int(320, 180)}};
    // Initialised after `app`, since it asks the running System for the folder.
    std::filesystem::path folder = The<System>().DataFolder() / "desk";
};

TEST_F(DeskTest, AProgramReceivesItsArgumentsUnchangedAndItsEndIsReported) {
    SaveText("x", folder, "kept");
    // The semicolon has no effect: the whole argument is one file name, and `kept` isn't removed.
    // The call must not return before touch has ended, or FileCheck could miss the new file.
    ProcessCommand("touch", {"a b; rm kept"}, folder);
    const FolderDifference difference = FileCheck(folder, {folder / "kept", folder / "lost"});
    EXPECT_THAT(difference.unlisted, ElementsAre(folder / "a b; rm kept"));
    EXPECT_THAT(difference.absent, ElementsAre(folder / "lost"));
    EXPECT_ANY_THROW(SaveText("x", folder, ""));

    std::optional<int> exitCode;
    ProcessCommand("false", {}, {}, true, [&](int code) { exitCode = code; });
    PlayUntil([&] { return exitCode.has_value(); });
    EXPECT_EQ(exitCode, 1);
    // A program that can't be started throws at once, whereas one that fails reports its exit code
    // to the callback.
    EXPECT_THROW(ProcessCommand("no-such-program", {}), std::system_error);
}

TEST_F(DeskTest, TasksRunInOrderOnAnotherThreadAndReportOnTheMainOne) {
    std::string done, told;
    ThreadUtils::AddAction([&] { done += "a"; }, [&] { told += "a"; });
    ThreadUtils::AddAction([] { throw std::runtime_error("spilt"); }, [&] { told += "b"; });
    ThreadUtils::AddAction([&] { done += "c"; }, [&] { told += "c"; });
    // The error and the callbacks can arrive in different frames, so both are awaited. The failing
    // task gets no callback but doesn't stop the next one.
    PlayUntil([&] { return told.size() > 1 && !log.errors.empty(); });
    EXPECT_EQ(done, "ac");
    EXPECT_THAT(told, testing::UnorderedElementsAre('a', 'c'));
    EXPECT_THAT(log.errors, ElementsAre(HasSubstr("spilt")));
}

TEST_F(DeskTest, ACapturedImageIsSavedAndLoadedWithItsNote) {
    Camera& camera = SceneObject::Make("Camera").Add<Camera>();
    camera.background = Colour::Hex(0xffb02e);
    Camera& later = SceneObject::Make("Later").Add<Camera>();
    later.background = Colour::Hex(0x27c4a8);
    app.StepDrawn();

    // The image has the first camera's colour although the later one fills the screen, so the
    // given camera is captured on its own. The factor 0.5 halves 320 x 180 to 160 x 90.
    const Snapshot taken = SaveCaptureImageAsyn(camera, folder / "quay.png", "夜港 at dusk", nullptr, 0.5f);
    EXPECT_EQ(taken.size, Vec2Int(160, 90));
    EXPECT_EQ(ResizedImage(taken, {4, 4}).At(2, 2), camera.background);
    EXPECT_EQ(CaptureScreenshot({{10, 10}, {30, 20}}).At(19, 9), later.background);

    std::optional<ImageIOEventData> loaded;
    LoadCaptureImageAsyn(folder / "none.png", nullptr);
    LoadCaptureImageAsyn(folder / "quay.png", [&](const ImageIOEventData& file) { loaded = file; });
    PlayUntil([&] { return loaded && !log.errors.empty(); });
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->data, "夜港 at dusk");
    EXPECT_EQ(BytesToTexture2D(loaded->bytes), taken);
    EXPECT_THAT(log.errors, ElementsAre("图片不存在"));

    std::optional<Snapshot> picture;
    LoadWWWImage(folder / "quay.png", [&](const Snapshot& image, const std::string&) { picture = image; });
    PlayUntil([&] { return picture.has_value(); });
    EXPECT_EQ(picture, taken);
}

TEST_F(DeskTest, ATextureIsReadBackAsItWasWritten) {
    // Red and fully transparent pixels alternate, so a copy that blended them or lost alpha would
    // differ.
    const Snapshot red{{2, 2}, {255, 0, 0, 255, 0, 0, 0, 0, 255, 0, 0, 255, 0, 0, 0, 0}};
    const Texture texture(red.size, red.bytes.data());
    EXPECT_EQ(TextureToTexture2D(texture), red);
    EXPECT_EQ(TextureToTexture2D(texture, Vec2Int(1, 1)).size, Vec2Int(1, 1));
}

TEST_F(DeskTest, AScreensClassIsWrittenFromItsTemplate) {
    const DetachedTree screen = ReadTree(Json::Parse(R"({ "children": [
        { "include": "button", "name": "CloseBtn" }, { "name": "Fare", "Label": {} },
        { "name": "Deck", "children": [{ "include": "slider", "name": "CloseBtn" }] }] })"));
    ScreenScript script(*screen, ScreenScript::Style::Screen);
    // The button and the slider are found without help, but the label has to be added by path and
    // type. The node must have that component, or AddNode throws.
    script.AddNode("Fare:Label");
    EXPECT_THROW(script.AddNode("Fare:Picture"), std::invalid_argument);
    // The second CloseBtn takes its parent's name to stay unique, and as a slider it gets a
    // handler with a value. The handler of the first closes the window, while the slider's body is
    // left empty.
    EXPECT_EQ(script.Write("Ferry"), R"(class Ferry : public HubWindowBase {
public:
    static auto Instance() { return Visitor::Logic()->Singleton<Ferry>("Ferry"); }

private:
    void OnInitialize() override;
    FocusPage Page() const override;
    void OnCloseBtnHandle();
    void OnDeckCloseBtnHandle(float value);

    Ref<Button> closeBtn_;
    Ref<Slider> deckCloseBtn_;
    Ref<Label> fare_;
};
REGISTER_SCREEN(Ferry);

void Ferry::OnInitialize() {
    closeBtn_ = GetComponent<Button>("CloseBtn");
    Bind(closeBtn_, [this] { OnCloseBtnHandle(); });
    deckCloseBtn_ = GetComponent<Slider>("Deck/CloseBtn");
    deckCloseBtn_->changed.Add(this, &Ferry::OnDeckCloseBtnHandle);
    fare_ = GetComponent<Label>("Fare");
}

// The order in which keys and gamepads go through the window
FocusPage Ferry::Page() const {
    const std::vector<Selectable*> controls = {closeBtn_.Get(), deckCloseBtn_.Get()};
    FocusPage page;
    page.AddColumn(controls, {});
    page.entry = deckCloseBtn_.Get();
    return page;
}

void Ferry::OnCloseBtnHandle() { CloseSelf(); }

void Ferry::OnDeckCloseBtnHandle(float value) {}
)");
    // In this style the fields are described with f(...) instead of being looked up by path.
    EXPECT_THAT(ScreenScript(*screen, ScreenScript::Style::Component).Write("Ferry"),
                testing::AllOf(HasSubstr(R"(f("closeBtn", &Ferry::closeBtn);)"), testing::Not(HasSubstr("GetComponent"))));
}

TEST_F(DeskTest, FieldNamesAreValidWhateverThePartsAreCalled) {
    const DetachedTree screen = ReadTree(Json::Parse(R"({ "children": [
        { "include": "button", "name": "Continue" }, { "include": "button", "name": "2x" }, { "include": "button", "name": "上船" }] })"));
    // The type goes in front because `continue` is a keyword and 2x starts with a digit. 上船 adds
    // nothing to the name, so just the type remains.
    EXPECT_THAT(ScreenScript(*screen, ScreenScript::Style::Component).Write("Ferry"),
                HasSubstr("    Ref<Button> buttonContinue;\n    Ref<Button> button2x;\n    Ref<Button> button;\n"));
}

}  // namespace
}  // namespace tallivar
