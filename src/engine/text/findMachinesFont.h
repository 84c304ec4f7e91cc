#pragma once

#include <string>

namespace engine {

// The path of a font that the phone or computer has, with Chinese letters if there is one. Empty without any.
std::string findMachinesFont();

}  // namespace engine
