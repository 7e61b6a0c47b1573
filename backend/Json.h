// The calls and answers as JSON texts, the way they travel over HTTP.
#pragma once

#include "backend/Call.h"

namespace Backend {

std::string EncodeRequest(const Request& request);

// Throws a Refusal for anything but a proper request of this operation.
Request DecodeRequest(Operation operation, const std::string& text);

std::string EncodeAnswer(const Result& result, const Reply& reply);

// The reply comes in holding the kind of answer that is expected. False for anything but a proper answer.
bool DecodeAnswer(const std::string& text, Result& result, Reply& reply);

} // namespace Backend
