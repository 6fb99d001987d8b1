/*
 * Keeps one object for each settings class, made and filled from its JSON file on the first
 * request. A shared shelf owns the objects and finds them by class, so later requests get the same
 * address.
 */
#include "engine/assets/Setting.h"

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/fields/JsonFields.h"

namespace tallivar {
namespace {

class SettingShelf {
public:
    // Destroys the newest object first. The vector's own destructor doesn't promise an order.
    ~SettingShelf() {
        while (!values_.empty()) values_.pop_back();
    }

    void* Find(const ClassType& type) {
        if (!known_.contains(&type)) Read(type);
        return known_[&type];
    }

private:
    // The object is stored before it is filled, because assets that it names may request it.
    void Read(const ClassType& type) {
        Assets& assets = The<Assets>();
        const std::string address = "settings/" + type.Name();
        std::vector<std::string> problems;
        // The vector may grow during nested requests, but each object has its own allocation, so
        // the addresses in known_ stay valid.
        const ValueView value = values_.emplace_back(std::make_unique<TemporaryValue>(type))->View();
        known_[&type] = value.address;
        // Stays an empty record if the file is missing, can't be parsed or holds something else.
        // The object then keeps its defaults, and the problem is reported below.
        Json json = Json::Record();
        try {
            const AssetRef<TextAsset> file = assets.TryLoad<TextAsset>(address);
            if (!file) throw JsonError("is missing");
            Json read = Json::Parse(file->Text());
            if (!read.IsRecord()) read.Expected("a record");
            json = std::move(read);
        } catch (const JsonError& error) {
            problems.push_back(error.what());
        }
        ReadJson(value, json, {.problems = &problems});
        for (const std::string& problem : problems) assets.Complain(address + ".json", problem);
    }

    std::unordered_map<const ClassType*, void*> known_;
    std::vector<std::unique_ptr<TemporaryValue>> values_;
};

}  // namespace

void* FindSetting(const ClassType& type) { return The<SettingShelf>().Find(type); }

}  // namespace tallivar
