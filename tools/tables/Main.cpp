/*
 * Checks the game's tables from the command line and, if asked to, packs them. main sorts out the
 * arguments and sets up the engine, then Run gathers the files, has them checked and prints the
 * complaints. The exit code is 0 if all is well, 1 for complaints or an exception, and 2 for wrong
 * usage.
 */
#include <exception>
#include <filesystem>
#include <iostream>
#include <string_view>

#include "engine/core/Engine.h"
#include "engine/core/Folders.h"
#include "engine/core/Log.h"
#include "tools/tables/Pack.h"
#include "tools/tables/TableCheck.h"

namespace tallivar {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view usage =
    "tables check [DIR]    tells what makes no sense in the tables\n"
    "tables pack [DIR]     checks them, then writes their binary form for packages\n"
    "DIR is a Config folder, or one that holds it. Tables that it lacks are taken from the game.\n";

int Run(std::string_view command, const fs::path& folder) {
    // An empty path means that no DIR was given, and the game's own tables are checked.
    if (!folder.empty() && !fs::is_directory(folder)) throw std::runtime_error(folder.string() + " is no folder.");
    TableFiles files;
    files.PutFolder(ContentFolder() / "Config");
    // Put in after the game's folder, so that its tables take precedence.
    if (!folder.empty()) files.PutFolder(fs::is_directory(folder / "Config") ? folder / "Config" : folder);

    TableCheck check(std::move(files));
    TableComplaints complaints = check.Run();
    // Beside the baked files, not among them: in the catalogue they would hide every later edit.
    const fs::path packed = ProgramFolder() / "packed" / "ConfigBinary";
    // Tables with complaints are never packed. Complaints from packing itself take the place of
    // the empty list and are printed in the same way.
    if (command == "pack" && complaints.empty()) complaints = Pack(check.AllTables(), packed);

    for (const TableComplaint& complaint : complaints) std::cout << complaint.ToString() << '\n';
    if (!complaints.empty()) return 1;
    if (command == "pack") std::cout << "Packed " << check.AllTables().size() << " tables into " << packed.string() << '\n';
    return 0;
}

}  // namespace
}  // namespace tallivar

int main(int count, char** arguments) {
    using namespace tallivar;
    const std::string_view command = count > 1 ? arguments[1] : "";
    // count includes the program's own name, so 3 means a command and a DIR.
    if ((command != "check" && command != "pack") || count > 3) {
        std::cerr << usage;
        return 2;
    }
    try {
        Engine engine;
        // What the game would log of a table is said here as a complaint.
        Log::SetPrinted(false);
        return Run(command, count > 2 ? arguments[2] : "");
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
