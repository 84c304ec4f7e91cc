#include "core/files/OctetsStream.h"

#include <bit>
#include <cstring>

#include "core/files/ByteHelper.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {

static_assert(std::endian::native == std::endian::little, "values are stored as they stand in memory");

std::unique_ptr<IStreamIO> IStreamIO::create(StreamIOType type) {
    if (type != StreamIOType::octets) return nullptr;
    return std::make_unique<OctetsStream>();
}

IStreamIO& OctetsStream::operator<<(const std::string& value) {
    push(static_cast<int>(value.size()));
    m_octets.append(value.data(), value.size());
    return *this;
}

const IStreamIO& OctetsStream::operator>>(bool& value) const {
    unsigned char byte = 0;
    pop(byte);
    value = byte != 0;
    return *this;
}

const IStreamIO& OctetsStream::operator>>(long& value) const {
    int number = 0;
    pop(number);
    value = number;
    return *this;
}

const IStreamIO& OctetsStream::operator>>(std::string& value) const {
    unsigned length = 0;
    pop(length);
    if (length > m_octets.size() - m_position) throw StreamEnd();
    value = m_octets.bytes().substr(m_position, length);
    m_position += length;
    return *this;
}

void OctetsStream::popBytes(void* target, std::size_t length) const {
    if (length > m_octets.size() - m_position) throw StreamEnd();
    std::memcpy(target, m_octets.bytes().data() + m_position, length);
    m_position += length;
}

bool OctetsStream::readFromFile(const std::string& path) {
    const FileUtils& files = FileUtils::instance();
    if (!files.fileExists(path)) return false;
    std::string masked = files.readFile(path);
    if (masked.empty()) masked = files.readFile("player.bk");
    if (masked.empty()) return false;
    m_octets = Octets(ByteHelper::unConfuseData(masked));
    m_position = 0;
    return true;
}

bool OctetsStream::writeToFile(const std::string& path) const {
    return FileUtils::instance().writeFile(path, ByteHelper::confuseData(m_octets.bytes()));
}

}  // namespace Orvanta
