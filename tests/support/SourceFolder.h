#pragma once

#include <string>

// Where the project lies, without a "/" at its end. One source knows it, so that checkouts can share the
// others.
std::string sourceFolder();
