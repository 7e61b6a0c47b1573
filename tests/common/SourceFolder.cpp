/*
 * Hands back SOURCE_FOLDER, a macro the build must define here.
 */
#include "tests/common/SourceFolder.h"

std::string SourceFolder()
{
    return SOURCE_FOLDER;
}
