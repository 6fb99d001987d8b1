// A new part of the saved state is one class, and one line in CoreModules.cpp:
//
//     class LanternManager : public GameManagerBase<LanternManager> {
//     public:
//         void Light(int id) { lit_.insert(id); MarkDirty(); }
//
//     private:
//         void OnExpose(UserSaveData& leaf) override { WriteEntry(leaf, "lit", lit_); }
//         void OnDeExpose(const ISaveData& leaf) override { lit_.clear(); ReadEntry(leaf, "lit", lit_); }
//         std::set<int> lit_;
//     };
//
// All changes of one frame are saved together or not at all. So pay and deliver in the same frame, and let windows and waits only show what
// has already happened. For saving, a frame ends with the late hooks: a wait for the end of the frame already belongs to the next one. Use
// sorted containers, so that the same state gives the same bytes.
#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/TypeName.h"
#include "game/Framework/boot/Singleton.h"
#include "game/common/data/JsonUtil.h"
#include "game/state/saving/UserSaveData.h"

namespace tallivar {

// An additional interface for save modules whose stored text has changed its format.
class IGameSaveMigrationModule {
public:
    virtual int ModuleSaveVersion() const = 0;
    // Converts the data of an older version before the module reads it. Data without a version has version 0.
    virtual void MigrateSaveData(UserSaveData& saveData, int fromVersion, int toVersion) = 0;

protected:
    ~IGameSaveMigrationModule() = default;
};

// A part of the saved state, which is stored as a text of its own, its leaf. The module never writes files. It marks itself dirty, and at
// the end of the frame the game manager requests the new text.
class SaveModule : public Object {
public:
    static constexpr int DefaultModuleSaveVersion = 1;

    // The name of the module's leaf in the save.
    const std::string& SaveKey() const { return saveKey_; }

    // Called by the game manager: `Init` before any module is loaded, `PostLoadInit` after all are, and `LateUpdate` in each frame
    virtual void Init() {}
    virtual void PostLoadInit() {}
    virtual void LateUpdate();

    // Whether the module has changes that must be saved
    void MarkDirty();
    bool NeedSave() const { return needSave_; }
    void ClearPendingSave() { needSave_ = false; }

    // Convert the module to its stored text and back. `Load` returns whether all of the text was valid. If it wasn't, the module becomes
    // dirty
    virtual std::string Expose();
    void DeExpose(const ISaveData& leaf) { OnDeExpose(leaf); }
    virtual bool Load(std::string_view leafText, int version);
    virtual int LeafVersion() const;

protected:
    enum class Entry { Absent, Read, Damaged };

    explicit SaveModule(std::string saveKey) : saveKey_(std::move(saveKey)) {}

    // Write and read the module's data. Reading must replace the whole state. An empty leaf means a new game
    virtual void OnExpose(UserSaveData& leaf) {}
    virtual void OnDeExpose(const ISaveData& leaf) {}

    template <class T>
    static void WriteEntry(UserSaveData& leaf, std::string_view name, const T& value) {
        leaf.TrySetData(name, JsonUtil::ToJson(value));
    }
    // Reads an entry. Never throws, and changes `value` only if it returns Read. Members that are missing in the text are then zero. Damage
    // marks the module dirty and is logged, with `complaint` as the text if there is one, in which {0} is the error. An invalid item of a
    // list or map is only left out.
    template <class T>
    Entry ReadEntry(const ISaveData& leaf, std::string_view name, T& value, std::string_view complaint = {}) {
        T read{};
        const Entry outcome = ReadEntryInto(ViewOf(read), leaf, name, complaint);
        if (outcome == Entry::Read) value = std::move(read);
        return outcome;
    }

private:
    Entry ReadEntryInto(ValueView value, const ISaveData& leaf, std::string_view name, std::string_view complaint);
    UserSaveData ParseLeaf(std::string_view leafText);
    void NoteDamage();

    std::string saveKey_;
    bool needSave_ = false;
    bool metDamage_ = false;
};

// The base of modules with a single instance. They are saved under the name of their class.
template <class T>
class GameManagerBase : public SaveModule, public Singleton<T> {
protected:
    GameManagerBase() : SaveModule(std::string(NameOf<T>())) {}
};

}  // namespace tallivar
