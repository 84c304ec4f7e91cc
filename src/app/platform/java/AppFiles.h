#pragma once

#include <string>

namespace Orvanta {

// Where the game may write, and the same path with a file's name.
std::string getUserDocDirectory();
std::string getUserDocFileName(const std::string& name);
// The process's own directory.
std::string getAppDirectory();
std::string getAppFileName(const std::string& name);

// The first word of "platform.txt" there; while it can't be read, what it said before.
const std::string& getPlatformString();

// 0 when the file is gone.
int deleteFile(const std::string& path);

}  // namespace Orvanta
