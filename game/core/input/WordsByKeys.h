#pragma once

#include "engine/text/Localization.h"

namespace Tovak {

// What players with mouse and keys read instead, if there is such a text: "table/key by keys".
Engine::LocalizedText WordsByKeys(const Engine::LocalizedText& words);

} // namespace Tovak
