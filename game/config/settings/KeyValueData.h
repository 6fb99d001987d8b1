#pragma once

#include <optional>

#include "engine/core/fields/Fields.h"

namespace tallivar {

// Fills a record from the JSON file of its class's name. Answers false, and logs, if there is none or it is no JSON.
bool ReadKeyValueData(ValueView record);

// A single record among the tables: "Config/KeyValueDefine/T". It is read once for the process. While it is missing it is
// null, and looked for again each time.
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
