#include "engine/app/PlayScript.h"

#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

// What the command "shot" needs to know of the running script.
struct ShotAlbum {
    App* app = nullptr;
    bool writesFiles = false;
    std::map<std::string, Snapshot> shots;
};

// shot FILE: plays one frame and draws it.
void Shot(Script& script) {
    ShotAlbum& album = The<ShotAlbum>();
    const std::string file = script.Word();
    if (!album.app) script.Fail("only a script that an App plays can take pictures");

    Snapshot picture = album.app->Shoot();
    if (!album.writesFiles) {
        album.shots[file] = std::move(picture);
    } else if (!picture.Save(file)) {
        script.Fail(Format("{0} can't be written", file));
    }
}
SCRIPT_LINE("shot", Shot);

}  // namespace

ScriptResult PlayScript(App& app, std::string_view text, const ScriptOptions& options) {
    The<ShotAlbum>() = {&app, options.writesShots};
    Script script([&app] { app.Step(); });
    script.onPrint = options.onPrint;
    std::string failure = script.Run(options.name, text);
    return {std::move(failure), script.Output(), std::move(The<ShotAlbum>().shots)};
}

}  // namespace tallivar
