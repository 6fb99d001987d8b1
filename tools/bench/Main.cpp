// bench [NAME]: runs all benches, or those whose name contains NAME. Ends with 1 if one of them missed its mark.
#include <iostream>
#include <map>

#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

auto& Benches() {
    static std::multimap<std::string_view, void (*)(Bench&)> benches;
    return benches;
}

}  // namespace

BenchRegistration::BenchRegistration(std::string_view name, void (*run)(Bench&)) { Benches().emplace(name, run); }

}  // namespace tallivar

int main(int argc, char** argv) {
    const std::string_view wanted = argc > 1 ? argv[1] : "";
    tallivar::Bench bench;
    bool found = false;
    for (const auto& [name, run] : tallivar::Benches()) {
        if (name.find(wanted) == name.npos) continue;
        found = true;
        std::cout << name << std::endl;
        run(bench);
    }
    if (!found) std::cerr << "There is no bench with \"" << wanted << "\" in its name.\n";
    return found && bench.Misses() == 0 ? 0 : 1;
}
