#include <fstream>
#include <memory>
#include <sstream>
#include <stdexcept>

#include "engine/audio/Mixer.h"
#include "engine/core/SoundListener.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

// Notes when each sound begins, how loud it is, and how many metres to the right of the listener.
class SoundList : public Object {
public:
    SoundList() { The<Mixer>().onBegun.Add(this, &SoundList::Note); }

    void Write(const std::string& file) const {
        std::ofstream out(file);
        if (!(out << lines_.str() << std::flush)) throw std::runtime_error("cannot write " + file);
    }

private:
    void Note(const Sounding& sounding) {
        const float right = sounding.inWorld ? sounding.position.x - The<SoundListener>().position.x : 0;
        lines_ << Format("{0:F2} {1} {2:F2} {3:F1}\n", Time::UnscaledNow() - start_, sounding.sound->Name(), sounding.gain, right);
    }

    double start_ = Time::UnscaledNow();
    std::ostringstream lines_;
};

// sounds FILE: lists the sounds from here to the end of the script.
void ListSounds(Script& script) {
    script.AtEnd([file = script.Word(), list = std::make_shared<SoundList>()] { list->Write(file); });
}
SCRIPT_LINE("sounds", ListSounds);

}  // namespace
}  // namespace tallivar
