#pragma once

#include <optional>

#include "engine/core/fields/Fields.h"

namespace tallivar {

// Reads a record from the JSON file with the name of its class. If the file is missing or invalid, this is logged, and the result is false.
bool ReadKeyValueData(ValueView record);

// A table with a single record: "Config/KeyValueDefine/T". It is read once for the process. While the file is missing, the result is null
// and each call tries again.
template <class T>
class KeyValueData {
public:
    static const T* Instance() {
        static std::optional<T> record;
        if (!record) record = Read();
        return record ? &*record : nullptr;
    }

private:
    static std::optional<T> Read() {
        T record;
        return ReadKeyValueData({TypeOf<T>(), &record}) ? std::optional(record) : std::nullopt;
    }
};

}  // namespace tallivar
