#pragma once

#include <string>

class TiXmlDocument;

namespace Orvanta {

// The one way data files are read: a text from the online configuration wins, then the masked ".fsp"
// variant of an ".xml" file, then the file itself. Empty when there is none. Any thread.
std::string getFileData(const std::string& name);
// The package's own.
std::string readPackageFile(const std::string& name);
bool isPackageFile(const std::string& name);
// Leaves the document empty when the file can't be read.
void loadFileToDoc(const std::string& name, TiXmlDocument& document);
// Turns line ends into single line feeds.
void removeLFFromData(std::string& text);

// A name that holds what players chose, such as their account: it must not lead into another folder.
std::string asFileName(std::string name);

std::string getLocaleResPathFile(const std::string& name);
std::string fullFileOfSoundEffect(const std::string& name, bool isUISound);
std::string fullFileOfSoundBg(const std::string& name, bool isUISound);

// The mark of an offline build; the file is read at each call.
const std::string& getOfflineString();
bool isOfflineVer();

}  // namespace Orvanta
