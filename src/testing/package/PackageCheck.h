#pragma once

#include <functional>
#include <string>
#include <vector>

// Reads the package files that match a pattern ("*.csb", "data/pets/*.json") with the loader that the game
// uses; what the loader logs is the file's fault. To have more files checked, define one in a source of this
// folder:
//     const PackageCheck kPets("data/pets/*.json", [](const std::string& file) { readPets(file); });
class PackageCheck {
public:
    using Read = std::function<void(const std::string& file)>;

    // A file that can't be read hides all that it holds: such faults are told alone.
    enum class Turn { first, usual };

    PackageCheck(std::string pattern, Read read, Turn turn = Turn::usual);

    bool matches(const std::string& file) const;
    void read(const std::string& file) const { m_read(file); }
    Turn getTurn() const { return m_turn; }
    static const std::vector<const PackageCheck*>& all();

private:
    std::string m_pattern;
    Read m_read;
    Turn m_turn;
};
