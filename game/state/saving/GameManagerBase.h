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
// All that changes in one frame reaches the disk together or not at all. So pay and deliver in the same frame, and let windows and
// waits only show what has already happened. For the save a frame ends with the late hooks: an end-of-frame wait is in the next.
// Use sorted containers: the same state shall give the same bytes.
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

// What a module has besides, once the form of its leaf has changed.
class IGameSaveMigrationModule {
public:
    virtual int ModuleSaveVersion() const = 0;
    // Brings an older leaf up to date before the module reads it. A save without versions comes from 0.
    virtual void MigrateSaveData(UserSaveData& saveData, int fromVersion, int toVersion) = 0;

protected:
    ~IGameSaveMigrationModule() = default;
};

// A part of the saved state. It never writes a file: it marks itself dirty, and at the end of that frame the game manager asks for its
// leaf.
class SaveModule : public Object {
public:
    static constexpr int DefaultModuleSaveVersion = 1;

    // The name of its leaf in the save.
    const std::string& SaveKey() const { return saveKey_; }

    // Called by the game manager: before any module reads, after all have, and in each late frame
    virtual void Init() {}
    virtual void PostLoadInit() {}
    virtual void LateUpdate();

    // Being dirty
    void MarkDirty();
    bool NeedSave() const { return needSave_; }
    void ClearPendingSave() { needSave_ = false; }

    // Its leaf. `Load` takes it as stored, and answers whether all of it made sense; if not, the module is dirty
    virtual std::string Expose();
    void DeExpose(const ISaveData& leaf) { OnDeExpose(leaf); }
    virtual bool Load(std::string_view leafText, int version);
    virtual int LeafVersion() const;

protected:
    enum class Entry { Absent, Read, Damaged };

    explicit SaveModule(std::string saveKey) : saveKey_(std::move(saveKey)) {}

    // Reading must bring the module to the stored state from any other: an empty leaf is a new game
    virtual void OnExpose(UserSaveData& leaf) {}
    virtual void OnDeExpose(const ISaveData& leaf) {}

    template <class T>
    static void WriteEntry(UserSaveData& leaf, std::string_view name, const T& value) {
        leaf.TrySetData(name, JsonUtil::ToJson(value));
    }
    // Never throws, and changes `value` only if it answers Read; members that the text lacks are zero then. Damage makes the module
    // dirty and is logged, if so wished with a text of the module's own, in which {0} is the fault. A bad item of a list or map is only
    // left out.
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

// A module of which the game has one, saved under the name of its class.
template <class T>
class GameManagerBase : public SaveModule, public Singleton<T> {
protected:
    GameManagerBase() : SaveModule(std::string(NameOf<T>())) {}
};

}  // namespace tallivar
