#pragma once

#include "backend/ErrorCode.h"

#include <map>
#include <string>
#include <vector>

namespace Backend {

// How a call ended.
struct Result
{
    int code = Success; // an ErrorCode
    std::string message;
    std::map<std::string, std::vector<std::string>> details;

    bool Succeeded() const { return code == Success; }
};

} // namespace Backend
