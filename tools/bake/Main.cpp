// bake SETTINGS BAKED DRAWER [PREFIX=]FOLDER...
// Turns the SVG drawings below the folders into BAKED/art/ADDRESS.sprite and BAKED/pages/NAME.png. DRAWER keeps what makes the next
// run short. Says how many drawings were drawn and how many files written, if any.

#include <libxml/parser.h>

#include <algorithm>
#include <atomic>
#include <future>
#include <iostream>
#include <map>
#include <set>
#include <span>
#include <sstream>

#include "tools/bake/Drawer.h"
#include "tools/bake/Sheet.h"
#include "tools/bake/Texts.h"

namespace tallivar::bake {
namespace {

std::vector<Source> FindSources(std::span<char*> folders) {
    std::vector<Source> sources;
    for (const std::string_view argument : folders) {
        // "ui=art" has the prefix "ui"; "art/a=b" has none, because the search stops at the first
        // slash.
        const size_t sign = argument.substr(0, argument.find('/')).find('=');  // a folder's name may hold one too
        const Path prefix = sign == std::string_view::npos ? "" : argument.substr(0, sign);
        // Without a sign, npos + 1 wraps round to 0 and takes the whole argument.
        const Path folder = argument.substr(sign + 1);
        for (const Path& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (file.extension() == ".svg")
                sources.push_back({file, (prefix / file.lexically_relative(folder)).replace_extension().generic_string(), ReadFile(file)});
        }
    }
    // A directory is listed in no fixed order. The order of the sources counts in a sheet's
    // fingerprint and in its packing, so without this a sheet could be baked again for nothing.
    std::ranges::sort(sources, {}, &Source::address);
    return sources;
}

// Saves work in two steps: a sheet with a matching receipt is passed over whole, and in the others
// the drawings that didn't change come from the Drawer. Each sheet is baked in a task of its own.
class Bakery {
public:
    Bakery(const Path& baked, const Path& drawer) : baked_(baked), receipts_(drawer / "receipts"), drawer_(drawer) {}

    void Bake(const std::vector<Source>& sources) {
        std::map<std::string, std::vector<Source>> sheets;
        for (const Source& source : sources) sheets[source.sheet].push_back(source);

        // Declared after the sheets, which the tasks refer to. If one fails, the futures wait for
        // the rest when they are destroyed, while the sheets still exist.
        std::vector<std::future<Files>> jobs;
        for (const auto& sheet : sheets)
            jobs.push_back(std::async(std::launch::async, [&] { return BakeSheet(sheet.first, sheet.second); }));
        Files wanted;
        // Rethrows what a task has thrown, so that nothing is removed below unless each sheet
        // could be baked.
        for (std::future<Files>& job : jobs) wanted.merge(job.get());

        RemoveAllBut(wanted);
        if (drawn_ + written_ > 0) std::cout << "bake: " << drawn_ << " drawn, " << written_ << " written\n";
    }

private:
    using Files = std::set<std::string>;  // below the baked folder

    // A sheet's receipt says what it was made from, and which files came of it.
    Files BakeSheet(const std::string& name, const std::vector<Source>& sources) {
        std::uint64_t fingerprint = 0;
        for (const Source& source : sources) fingerprint = Fingerprint(std::to_string(source.Fingerprint()), fingerprint);

        std::istringstream receipt(ReadFile(receipts_ / name));
        std::string madeFrom;
        // A missing receipt gives an empty line, which equals no fingerprint.
        std::getline(receipt, madeFrom);
        Files files;
        for (std::string file; std::getline(receipt, file);) files.insert(file);
        const auto isThere = [&](const std::string& file) { return exists(baked_ / file); };
        if (madeFrom == std::to_string(fingerprint) && std::ranges::all_of(files, isThere)) return files;

        // Goes before the first file is touched. Otherwise a run that breaks off halfway would
        // leave the old receipt, and undoing the change to the source would make it match files
        // that are partly new.
        remove(receipts_ / name);
        files = WriteSheet(name, sources);
        std::string text = std::to_string(fingerprint) + '\n';
        for (const std::string& file : files) text += file + '\n';
        WriteIfChanged(receipts_ / name, text);
        return files;
    }

    Files WriteSheet(const std::string& name, const std::vector<Source>& sources) {
        std::vector<Drawing> drawings;
        for (const Source& source : sources) drawings.push_back(DrawingOf(source));
        // Packing has to come before the sprite texts, as it writes each part's page and position
        // into the drawings. If the first source repeats, its one part becomes the page.
        const std::vector<PackedPage> pages =
            sources[0].repeats ? std::vector{PackAlone(name, drawings[0].parts[0])} : Pack(name, drawings);

        Files files;
        const auto write = [&](const std::string& file, std::string_view bytes) {
            files.insert(file);
            written_ += WriteIfChanged(baked_ / file, bytes);
        };
        for (const PackedPage& page : pages) write("pages/" + page.name + ".png", page.png);
        for (size_t i = 0; i < sources.size(); ++i) write("art/" + sources[i].address + ".sprite", SpriteText(sources[i], drawings[i]));
        return files;
    }

    Drawing DrawingOf(const Source& source) {
        if (std::optional<Drawing> kept = drawer_.Find(source)) return std::move(*kept);
        Drawing drawing = Draw(source);
        drawer_.Keep(source, drawing);
        ++drawn_;
        return drawing;
    }

    // What is left of a deleted drawing would go on working here, and nowhere else.
    void RemoveAllBut(const Files& wanted) const {
        // Collected first, because it isn't specified what an iterator does when files vanish from
        // the folder under it.
        std::vector<Path> stale;
        for (const auto& [folder, ending] : {std::pair{"art", ".sprite"}, std::pair{"pages", ".png"}}) {
            create_directories(baked_ / folder);
            for (const Path& file : std::filesystem::recursive_directory_iterator(baked_ / folder)) {
                if (file.extension() == ending && !wanted.contains(file.lexically_relative(baked_).generic_string())) stale.push_back(file);
            }
        }
        for (const Path& file : stale) remove(file);
    }

    Path baked_, receipts_;
    Drawer drawer_;
    // Counted up by several sheets at once.
    std::atomic<int> drawn_ = 0, written_ = 0;
};

}  // namespace
}  // namespace tallivar::bake

int main(int count, char** arguments) {
    using namespace tallivar::bake;
    if (count < 5) {
        std::cerr << "usage: bake SETTINGS BAKED DRAWER [PREFIX=]FOLDER...\n";
        return 2;
    }
    try {
        // libxml2 wants to be set up on one thread before several use it.
        xmlInitParser();
        std::vector<Source> sources = FindSources({arguments + 4, arguments + count});
        ApplySettings(arguments[1], sources);
        Bakery(arguments[2], arguments[3]).Bake(sources);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
