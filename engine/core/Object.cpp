/*
 * Gives each object a place in a table and a key that joins a rising id with that place. Retiring
 * an object wipes its key from the table, and the next object at that place gets a new id, so old
 * references don't match it. Keys and objects are parallel vectors with the same places.
 */
#include "engine/core/Object.h"

#include <vector>

#include "engine/core/LivingObjects.h"
#include "engine/core/Ref.h"
#include "engine/core/TypeName.h"

namespace tallivar {
namespace {

// Marks free places in the table, and place 0, which is never used. No key equals it.
constexpr std::uint64_t vacant = ~std::uint64_t(0);

struct ObjectTable {
    std::vector<std::uint64_t> keys{vacant};
    std::vector<Object*> objects{nullptr};
    std::vector<std::uint32_t> vacancies;
    ObjectId lastId = 0;
};

// Never destroyed, because objects may be static variables.
ObjectTable& Living() {
    static auto& table = *new ObjectTable;
    return table;
}

}  // namespace

// Until the first object exists, this one vacant key stands in for the table's place 0.
constinit const std::uint64_t* ObjectKey::living_ = &vacant;

Object::Object() {
    ObjectTable& table = Living();
    if (table.vacancies.empty()) {
        // The new place equals the current size and must fit into placeBits bits, or it would
        // spill into the id.
        if (table.keys.size() >> ObjectKey::placeBits) throw std::length_error("Too many objects live at once");
        table.vacancies.push_back(table.keys.size());
        table.keys.push_back(vacant);
        table.objects.push_back(nullptr);
        // push_back may have moved the keys.
        ObjectKey::living_ = table.keys.data();
    }
    const std::uint32_t place = table.vacancies.back();
    table.vacancies.pop_back();
    // Id 5 at place 3 gives 5 << placeBits | 3.
    table.keys[place] = key_.bits_ = ++table.lastId << ObjectKey::placeBits | place;
    table.objects[place] = this;
}

void Object::Retire() {
    // A second call must not add the place to the vacancies again, or two objects would share it.
    if (IsGone()) return;
    ObjectTable& table = Living();
    table.keys[key_.Place()] = vacant;
    table.objects[key_.Place()] = nullptr;
    table.vacancies.push_back(key_.Place());
}

// Place 0 doesn't count.
int CountLivingObjects() { return static_cast<int>(Living().keys.size() - Living().vacancies.size()) - 1; }

std::vector<const Object*> LivingObjects() {
    std::vector<const Object*> living(Living().objects.begin(), Living().objects.end());
    std::erase(living, nullptr);
    return living;
}

Object* RefBase::GetObject() const { return key_.Lives() ? Living().objects[key_.Place()] : nullptr; }

void RefBase::ThrowGone(const std::type_info& pointerType) {
    // The last character, the asterisk of the pointer type, is cut off below.
    const std::string& name = NameOf(pointerType);
    throw Gone("The " + name.substr(0, name.size() - 1) + " is gone");
}

}  // namespace tallivar
