#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

class SaveModule;
class UserSaveData;

// The registered modules, each with its leaf as a text. A leaf is only written anew if its module is dirty. Otherwise its text is copied,
// which is fast and preserves data that only a newer version knows.
class SaveRoot {
public:
    // Returns a module. If the function returns null or throws, the module is treated as unavailable.
    using ModuleGetter = std::function<SaveModule*()>;

    // Add a module, and call a function of each. Modules are called, read and written in the order of registration
    void Register(std::string key, ModuleGetter get);
    bool IsEmpty() const { return entries_.empty(); }
    void CallEach(void (SaveModule::*step)());

    // Gives each module its part of the stored text. Returns a reason if that text must be kept because saving would lose a part of it,
    // otherwise an empty text.
    std::string Load(const UserSaveData& stored);

    // Mark modules whose text has to be written anew. An unknown key marks all of them
    void MarkDirty(std::string_view key);
    void MarkAllDirty();
    bool NeedsWriting() const { return needsWriting_; }

    // Returns the text of the whole save, with new leaves for the dirty modules. If a module fails, its last valid leaf is used.
    std::string Write();

private:
    struct ModuleEntry {
        SaveModule* Reach() const;
        void SetLeaf(std::string_view text);

        std::string key;
        ModuleGetter get;
        std::string quotedLeaf;  // escaped, as in the root's text; empty if there is none
        int version = 0;
        bool isDirty = false;
    };

    ModuleEntry* Find(std::string_view key);
    std::string LoadModule(ModuleEntry& entry, const UserSaveData& stored);
    static void Refresh(ModuleEntry& entry);
    std::string Join() const;

    std::vector<ModuleEntry> entries_;
    bool needsWriting_ = false;
};

}  // namespace tallivar
