#pragma once

#include <string>
#include <vector>

namespace tallivar {

class KeshScreen;
class SceneObject;

// The paths of all that a mouse can press on a screen, but keys and pad can't: neither the focus gets there, nor does cancel press it.
// Every window's tests ask for this to be empty, with the window open and on top:
//
//     EXPECT_THAT(Unreachable(*UI_Win_Ferry::Instance()), IsEmpty());
//
// It starts where the focus is, or else where the first direction puts it, and tries the four directions from each element that it
// comes to, on the road that a real press takes. That may scroll lists; nothing is confirmed. An element with an IgnoreForm counts as
// meant for pointers alone. Elements that the focus reaches although they are invisible are listed, too.
std::vector<std::string> Unreachable(const KeshScreen& screen);
// The same for a panel, which is no screen.
std::vector<std::string> Unreachable(const SceneObject& root);

}  // namespace tallivar
