#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

class SaveModule;
class UserSaveData;

// The registered modules, each with its leaf as it stands in the file. A leaf is made anew only when its module is dirty, and is
// otherwise carried over as text: that is fast, and spares what only a newer build knows.
class SaveRoot {
public:
    // May answer null or throw: then the module can't be reached.
    using ModuleGetter = std::function<SaveModule*()>;

    // Modules are called, read and written in the order of registering
    void Register(std::string key, ModuleGetter get);
    bool IsEmpty() const { return entries_.empty(); }
    void CallEach(void (SaveModule::*step)());

    // Gives each module its leaf. Answers why the stored text must be kept before it is written over; empty if nothing would be lost.
    std::string Load(const UserSaveData& stored);

    // What is to be written. A key that no module has makes all of them dirty
    void MarkDirty(std::string_view key);
    void MarkAllDirty();
    bool NeedsWriting() const { return needsWriting_; }

    // The text of the whole save, with the leaves of the dirty modules made anew. One that fails keeps its last good leaf.
    std::string Write();

private:
    struct ModuleEntry {
        SaveModule* Reach() const;
        void SetLeaf(std::string_view text);

        std::string key;
        ModuleGetter get;
        std::string quotedLeaf;  // escaped, as it stands in the root; empty if there is none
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
