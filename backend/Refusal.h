#pragma once

#include "backend/Result.h"

namespace Backend {

// Thrown where a request can't be granted; the caller is told, and nothing of the request is stored.
struct Refusal
{
    Result result;

    Refusal(int code, std::string message) : result{code, std::move(message), {}} {}

    // A field of the request that can't be used.
    Refusal(std::string field, std::string fault)
        : result{InvalidRequest, "Invalid request", {{std::move(field), {std::move(fault)}}}}
    {
    }
};

// Refuses a text that is empty or longer than so many bytes.
inline void RequireText(const char* field, const std::string& text, std::size_t longest)
{
    if (text.empty())
        throw Refusal(field, std::string("is missing"));
    if (text.size() > longest)
        throw Refusal(field, "is longer than " + std::to_string(longest) + " bytes");
}

} // namespace Backend
