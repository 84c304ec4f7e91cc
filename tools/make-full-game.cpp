// Writes the tables of a full-sized game into a folder: those of the package, with their items, equipment,
// monsters, skills and texts repeated under new ids. Benchmarks load them.
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <tinyxml.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {

struct Table {
    const char* file;
    // The XML elements to repeat; nothing for JSON.
    const char* element;
    const char* id;
    int count;
};

constexpr int kEquipmentPerFile = 215;

constexpr Table kTables[] = {
    {"common/Item.json", "", "ItemID", 5000},
    {"object/npcInfo.xml", "EntInfo", "Id", 2000},
    {"skill/SkillConfig.xml", "Skill", "SkillName", 1500},
    {"LocalTextInfo/LocalTextInfo.json", "", "ID", 20000},
    {"equip/SwordInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/SpearInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/RodInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/DaggerInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/GlovesInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/DoubleSwordsInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/ArmorInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/HelmetInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/NecklaceInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/RingInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/BowInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/GunvInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/DancerInfo.json", "", "Id", kEquipmentPerFile},
    {"equip/ScholarInfo.json", "", "Id", kEquipmentPerFile},
};

std::string newId(const std::string& id, int number) {
    return id + "_" + std::to_string(number);
}

void repeatObjects(const fs::path& path, const Table& table) {
    std::ifstream input(path);
    rapidjson::Document document;
    document.Parse(std::string{std::istreambuf_iterator<char>(input), {}});
    const int originals = static_cast<int>(document.Size());
    for (int i = originals; i < table.count; ++i) {
        rapidjson::Value copy(document[static_cast<unsigned>(i % originals)], document.GetAllocator());
        copy[table.id].SetString(newId(copy[table.id].GetString(), i), document.GetAllocator());
        document.PushBack(copy, document.GetAllocator());
    }
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    document.Accept(writer);
    std::ofstream(path) << text.GetString();
}

void repeatElements(const fs::path& path, const Table& table) {
    TiXmlDocument document;
    document.LoadFile(path.string());
    TiXmlElement* root = document.RootElement();
    std::vector<TiXmlElement> originals;
    for (const TiXmlElement* element = root->FirstChildElement(table.element); element;
         element = element->NextSiblingElement(table.element))
        originals.push_back(*element);
    for (int i = static_cast<int>(originals.size()); i < table.count; ++i) {
        TiXmlElement copy = originals[static_cast<std::size_t>(i) % originals.size()];
        copy.SetAttribute(table.id, newId(*copy.Attribute(std::string(table.id)), i));
        root->InsertEndChild(copy);
    }
    document.SaveFile(path.string());
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "usage: make-full-game PACKAGE FOLDER\n");
        return 2;
    }
    const fs::path data = fs::path(argv[2]) / "data";
    fs::remove_all(data);
    fs::create_directories(data);
    fs::copy(fs::path(argv[1]) / "data", data, fs::copy_options::recursive);
    for (const Table& table : kTables) {
        if (*table.element)
            repeatElements(data / table.file, table);
        else
            repeatObjects(data / table.file, table);
    }
}
