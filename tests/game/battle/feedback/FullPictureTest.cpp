/*
 * Counts the draw calls of stage and interface together, with a tenth of the objects and with all
 * of them, to check that they hardly depend on the number of objects.
 */
#include "engine/render/gpu/Page.h"
#include "engine/render/stage/StagePainter.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "tests/screens/run/FullPicture.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/KeptPictures.h"

namespace tallivar {
namespace {

class FullPicture : public RunTest {
protected:
    FullPicture() : RunTest(Display::Offscreen) {}

    int CallsWith(float share) {
        Begin();
        FillThePicture(app, share);
        app.Shoot().Save(KeptPicture(Format("full_picture_{0}", share)));
        return The<StagePainter>().Calls() + The<InterfacePainting>().Write().Calls();
    }
};

TEST_F(FullPicture, NeedsFewDrawCallsEvenWithManyObjects) {
    const int tenth = CallsWith(0.1f), all = CallsWith(1);
    RecordProperty("calls", Format("{0} and {1}", tenth, all));
    EXPECT_LE(all, 30);
    // If a tenth needs 20 calls, the full picture may need 22, although the fixed limit is 30.
    EXPECT_LE(all, tenth + 2);
}

}  // namespace
}  // namespace tallivar
