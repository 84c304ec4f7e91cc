#include <rapidjson/document.h>
#include <tinyxml.h>

#include <lua.hpp>

#include "config/ConfigDataManager.h"
#include "core/files/Cryptor.h"
#include "core/files/ResourceFiles.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"
#include "engine/io/parseXml.h"
#include "testing/package/PackageCheck.h"

using namespace engine;

namespace {

// The readers themselves name a fault's place.
void readXml(const std::string& file) {
    TiXmlDocument document(file);
    parseXml(document, Orvanta::readPackageFile(file), TIXML_ENCODING_UTF8);
}

void readJson(const std::string& file) {
    rapidjson::Document document;
    Orvanta::ConfigDataManager::getJsonFromFile(file, document);
}

void readLua(const std::string& file) {
    const std::string text = Orvanta::readPackageFile(file);
    const std::unique_ptr<lua_State, void (*)(lua_State*)> lua(luaL_newstate(), lua_close);
    if (luaL_loadbuffer(lua.get(), text.data(), text.size(), ("=" + file).c_str()))
        log(lua_tostring(lua.get(), -1));
}

void readText(const std::string& file) {
    std::u32string letters;
    if (!utf8ToUtf32(Orvanta::readPackageFile(file), letters)) log("is no UTF-8 text");
}

void readKey(const std::string&) {
    unsigned char key[8];
    Orvanta::Cryptor::GetKey(key);
}

const PackageCheck kTexts[] = {
    {"*.xml", readXml, PackageCheck::Turn::first},
    {"*.csb", readXml, PackageCheck::Turn::first},
    {"*.plist", readXml, PackageCheck::Turn::first},
    {"*.ExportJson", readXml, PackageCheck::Turn::first},
    {"*.json", readJson, PackageCheck::Turn::first},
    {"*.lua", readLua},
    {"*.txt", readText},
    {"*.name", readText},
    {"*sv.key", readText},
    {"data/analytics.key", readText},
    {"data/cipher.key", readKey},
    {"*data/other/*", readText},  // lists without an ending, also those below localeRes/
    {"*CoverUI/opTips_ch", readText},
};

}  // namespace
