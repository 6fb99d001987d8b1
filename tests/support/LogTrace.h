#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Log.h"

namespace tallivar {

// Keeps what is logged while it lives, instead of having it printed.
class LogTrace : public Object {
public:
    LogTrace() { Log::Lines().Add(this, &LogTrace::Keep); }
    ~LogTrace() override { Log::SetPrinted(wasPrinted_); }

    std::vector<std::string> lines, warnings, errors;

private:
    void Keep(const LogLine& line) {
        lines.emplace_back(line.text);
        if (line.level == LogLevel::Warning) warnings.emplace_back(line.text);
        if (line.level == LogLevel::Error) errors.emplace_back(line.text);
    }

    bool wasPrinted_ = Log::SetPrinted(false);
};

}  // namespace tallivar
