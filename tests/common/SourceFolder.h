#pragma once

#include <string>

// Where this checkout lies. Not a macro for every test, or no compile could be shared between checkouts.
std::string SourceFolder();
