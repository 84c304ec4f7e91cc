/*
 * Derives the path of a class in the app's main package from the package macro.
 */
#include "app/platform/java/JavaClass.h"

// Two steps, so that APP_PACKAGE is expanded before it is quoted; one alone would give the text
// "APP_PACKAGE".
#define TEXT_OF(name) TEXT_OF_NAME(name)
#define TEXT_OF_NAME(name) #name

namespace Orvanta {

JavaClass JavaClass::ofApp(const std::string& name) {
    std::string package = TEXT_OF(APP_PACKAGE);
    // Turns "org_orvanta_mopelrun" into "org/orvanta/mopelrun", so no part of the package's name
    // may contain an underscore itself.
    std::replace(package.begin(), package.end(), '_', '/');
    return JavaClass(package + "/" + name);
}

}  // namespace Orvanta
