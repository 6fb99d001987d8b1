/*
 * Builds a Recipe from either of two formats, chosen by the file's ending: ".sco" is a csound
 * score whose comment lines carry the settings, and all else is read as a tune that is turned into
 * a score. Read adds the id from the file's name and puts the path before any error message.
 * ReadAll does this for both content folders.
 */
#include "tools/sounds/Recipe.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>
#include <tuple>

#include "tools/sounds/Tune.h"
#include "tools/sounds/Workbench.h"

namespace tallivar {
namespace {

// The seam of a piece lies in the quiet just before its first beat.
constexpr double musicLeadIn = 0.03;

Recipe FromScore(const std::string& text) {
    Recipe recipe;
    recipe.score = text;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string mark, key, value;
        // The semicolon must stand alone: "; takes 3" counts, but ";takes 3" is skipped. Words
        // after the value are ignored, and so are unknown keys. If a key is repeated, the last one
        // wins.
        if (!(words >> mark >> key >> value) || mark != ";") continue;
        if (key == "family") recipe.family = &Family::Named(value);
        if (key == "takes") recipe.takes = static_cast<int>(NumberIn(value));
        if (key == "loop") recipe.loopSeconds = NumberIn(value);
    }
    return recipe;
}

Recipe FromTune(const std::string& text, const std::filesystem::path& folder) {
    const Tune tune(text, folder);
    Recipe recipe;
    recipe.family = &Family::Named(tune.FamilyName());
    recipe.score = tune.Score();
    recipe.loopSeconds = tune.Seconds();
    recipe.leadIn = musicLeadIn;
    return recipe;
}

}  // namespace

Recipe Recipe::Read(const std::filesystem::path& file) {
    try {
        const std::string text = ReadWholeFile(file);
        Recipe recipe = file.extension() == ".sco" ? FromScore(text) : FromTune(text, file.parent_path());
        // Only a score can get here without a family, since FromTune always sets one.
        if (!recipe.family) throw std::runtime_error("the line \"; family NAME\" is missing");
        recipe.id = file.stem().string();
        return recipe;
    } catch (const std::exception& error) {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

std::vector<Recipe> Recipe::ReadAll(const std::filesystem::path& content) {
    std::vector<Recipe> recipes;
    for (const auto& [folder, ending] : {std::pair{"sounds", ".sco"}, std::pair{"music", ".txt"}})
        for (const auto& entry : std::filesystem::directory_iterator(content / folder))
            if (entry.path().extension() == ending) recipes.push_back(Read(entry.path()));
    // The order of a directory's entries is unspecified. Comparing the families' addresses keeps
    // the recipes of a family together, and the id orders them within it.
    std::ranges::sort(recipes, {}, [](const Recipe& recipe) { return std::tie(recipe.family, recipe.id); });
    return recipes;
}

std::string Recipe::FileOf(int take) const { return id + (take == 0 ? "" : "_" + std::to_string(take + 1)) + ".ogg"; }

}  // namespace tallivar
