/*
 * Makes a temporary folder, runs other programs one at a time, and reads and writes whole files
 * and numbers. What a program prints goes to a file in the folder, which is read back only if the
 * program fails. Failures to start, read, write or parse become exceptions, while the destructor
 * ignores its own.
 */
#include "tools/sounds/Workbench.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <charconv>
#include <cstdlib>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace tallivar {

Workbench::Workbench() {
    std::string pattern = (std::filesystem::temp_directory_path() / "tallivar-sounds-XXXXXX").string();
    if (!mkdtemp(pattern.data())) throw std::runtime_error("cannot make the folder " + pattern);
    folder_ = pattern;
}

Workbench::~Workbench() {
    std::error_code ignored;
    std::filesystem::remove_all(folder_, ignored);
}

void Workbench::Run(std::vector<std::string> command) const {
    std::vector<char*> arguments;
    for (std::string& word : command) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    const std::string printed = PathOf("printed.txt");
    posix_spawn_file_actions_t redirection;
    posix_spawn_file_actions_init(&redirection);
    // The order counts: standard output is opened on the file first, then standard error becomes a
    // copy of it, so both land in one text. The next run overwrites it.
    posix_spawn_file_actions_addopen(&redirection, STDOUT_FILENO, printed.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    posix_spawn_file_actions_adddup2(&redirection, STDOUT_FILENO, STDERR_FILENO);
    pid_t process = 0;
    const int refused = posix_spawnp(&process, arguments[0], &redirection, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&redirection);
    if (refused != 0) throw std::runtime_error("cannot start " + command[0] + ": is it installed?");

    int status = 0;
    // An end by a signal makes status nonzero too, not just a bad exit code.
    if (waitpid(process, &status, 0) != process || status != 0)
        throw std::runtime_error(command[0] + " failed:\n" + ReadWholeFile(printed));
}

std::string ReadWholeFile(const std::filesystem::path& file) {
    const std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    std::ostringstream bytes;
    // An empty file sets the failbit of bytes here, but str() still gives an empty string.
    bytes << in.rdbuf();
    return std::move(bytes).str();
}

void WriteWholeFile(const std::filesystem::path& file, std::string_view bytes) {
    std::ofstream out(file, std::ios::binary);
    if (!(out << bytes << std::flush)) throw std::runtime_error("cannot write " + file.string());
}

double NumberIn(const std::string& word) {
    double number = 0;
    const char* end = word.data() + word.size();
    const auto [stop, error] = std::from_chars(word.data(), end, number);
    // The whole word must be used up: "1.5" passes, "1.5s" and an empty word don't.
    if (error != std::errc() || stop != end) throw std::runtime_error("expected a number, found \"" + word + "\"");
    return number;
}

}  // namespace tallivar
