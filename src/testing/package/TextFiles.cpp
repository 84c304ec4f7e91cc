#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <tinyxml.h>

#include <lua.hpp>

#include "core/files/ResourceFiles.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"
#include "engine/io/FileUtils.h"
#include "testing/package/PackageCheck.h"

using namespace engine;

namespace {

// Names the place, which only these parsers know.
void report(const std::string& file, long line, const std::string& what) {
    log(file + ":" + std::to_string(line) + ": " + what);
}

void readXml(const std::string& file) {
    TiXmlDocument document;
    document.Parse(Orvanta::readPackageFile(file).c_str(), nullptr, TIXML_ENCODING_UTF8);
    if (document.Error()) report(file, document.ErrorRow(), document.ErrorDesc());
}

void readJson(const std::string& file) {
    const std::string text = Orvanta::readPackageFile(file);
    rapidjson::Document document;
    document.Parse(text);
    if (!document.HasParseError()) return;
    const auto end = text.begin() + std::ptrdiff_t(std::min(document.GetErrorOffset(), text.size()));
    report(file, 1 + std::count(text.begin(), end, '\n'),
           rapidjson::GetParseError_En(document.GetParseError()));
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

const PackageCheck kTexts[] = {
    {"*.xml", readXml, PackageCheck::Turn::first},
    {"*.csb", readXml, PackageCheck::Turn::first},
    {"*.plist", readXml, PackageCheck::Turn::first},
    {"*.ExportJson", readXml, PackageCheck::Turn::first},
    {"*.json", readJson, PackageCheck::Turn::first},
    {"*.lua", readLua},
    {"*.txt", readText},
    {"*.name", readText},
    {"*.key", readText},
    {"*data/other/*", readText},  // lists without an ending, also those below localeRes/
    {"*CoverUI/opTips_ch", readText},
};

}  // namespace
