#pragma once

namespace tallivar {

class App;

// Fills the picture of a calm run. With the share 1: 300 small creatures that press on the hero, an elite, six modules at their last
// level, 500 shots of which 30 are hostile, a warning of each shape, all health bars and 100 numbers. Nobody dies of it.
void FillThePicture(App& app, float share = 1);

}  // namespace tallivar
