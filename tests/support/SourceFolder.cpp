/*
 * Returns the path that the build sets as SOURCE_DIR.
 */
#include "support/SourceFolder.h"

std::string sourceFolder() {
    return SOURCE_DIR;
}
