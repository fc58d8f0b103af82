#include "core/bridge/ZipFile.h"

#include <zlib.h>

#include <algorithm>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "core/Logger.h"
#include "engine/device/Paths.h"
#include "engine/resources/Assets.h"

namespace fs = std::filesystem;

namespace {

struct Entry {
    std::string Name;  // the name of a folder ends with "/"
    std::string_view Packed;
    std::size_t Size;
    unsigned Method;  // 0 stored, 8 deflated
    unsigned long Checksum;
};

// Reads parts of an archive and checks their bounds. Numbers are little-endian.
class Bytes {
public:
    explicit Bytes(std::string_view all) : m_all(all) {}

    std::string_view Part(std::size_t at, std::size_t size) const {
        if (at > m_all.size() || size > m_all.size() - at) throw std::runtime_error("Das Archiv ist unvollständig.");
        return m_all.substr(at, size);
    }
    unsigned Number(std::size_t at, int size) const {
        unsigned number = 0;
        for (int i = size; i-- > 0;) number = number << 8 | (unsigned char)(Part(at + i, 1)[0]);
        return number;
    }
    std::size_t Last(std::string_view mark) const {
        const std::size_t at = m_all.rfind(mark);
        if (at == m_all.npos) throw std::runtime_error("Das ist kein ZIP-Archiv.");
        return at;
    }

private:
    std::string_view m_all;
};

bool StaysInside(const fs::path& name) { return !name.is_absolute() && std::ranges::find(name, "..") == name.end(); }

// Reads the list of entries from the central directory at the end of the archive.
std::vector<Entry> Read(const Bytes& archive) {
    const std::size_t end = archive.Last({"PK\5\6", 4});
    std::vector<Entry> entries(archive.Number(end + 10, 2));
    // 0xFFFF marks a ZIP64 archive, whose real number of files is elsewhere.
    if (entries.size() == 0xFFFF) throw std::runtime_error("Das Archiv hat zu viele Dateien.");
    std::size_t at = archive.Number(end + 16, 4);
    for (Entry& entry : entries) {
        if (archive.Part(at, 4) != std::string_view("PK\1\2", 4))
            throw std::runtime_error("Das Verzeichnis des Archivs ist beschädigt.");
        const unsigned nameSize = archive.Number(at + 28, 2);
        const std::size_t local = archive.Number(at + 42, 4);
        const std::size_t content = local + 30 + archive.Number(local + 26, 2) + archive.Number(local + 28, 2);
        entry = {std::string(archive.Part(at + 46, nameSize)), archive.Part(content, archive.Number(at + 20, 4)),
                 archive.Number(at + 24, 4), archive.Number(at + 10, 2), archive.Number(at + 16, 4)};
        if (archive.Number(at + 8, 2) & 1) throw std::runtime_error(entry.Name + " ist verschlüsselt.");
        if (!StaysInside(entry.Name)) throw std::runtime_error(entry.Name + " liegt außerhalb des Zielordners.");
        at += 46 + nameSize + archive.Number(at + 30, 2) + archive.Number(at + 32, 2);
    }
    return entries;
}

// Decompresses an entry and passes the content to `take` in pieces. Throws if its size or checksum is wrong, and before
// `take` gets more than the stated size.
template <class Take>
void Unpack(const Entry& entry, Take take) {
    const std::runtime_error damaged(entry.Name + " ist beschädigt.");
    std::size_t size = 0;
    unsigned long checksum = 0;
    const auto next = [&](std::string_view piece) {
        size += piece.size();
        if (size > entry.Size) throw damaged;
        checksum = crc32(checksum, reinterpret_cast<const Bytef*>(piece.data()), uInt(piece.size()));
        take(piece);
    };
    if (entry.Method == 0) {
        next(entry.Packed);
    } else if (entry.Method == 8) {
        z_stream stream{};
        stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(entry.Packed.data()));
        stream.avail_in = uInt(entry.Packed.size());
        if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) throw std::bad_alloc();
        const std::unique_ptr<z_stream, int (*)(z_stream*)> ends(&stream, inflateEnd);
        std::vector<char> piece(1 << 16);
        for (int state = Z_OK; state != Z_STREAM_END;) {
            stream.next_out = reinterpret_cast<Bytef*>(piece.data());
            stream.avail_out = uInt(piece.size());
            state = inflate(&stream, Z_NO_FLUSH);
            if (state != Z_OK && state != Z_STREAM_END) throw damaged;
            next({piece.data(), piece.size() - stream.avail_out});
        }
    } else {
        throw std::runtime_error(entry.Name + " ist in einer unbekannten Art gepackt.");
    }
    if (size != entry.Size || checksum != entry.Checksum) throw damaged;
}

void Write(const fs::path& folder, const Entry& entry) {
    const fs::path path = folder / entry.Name;
    fs::create_directories(path.parent_path());
    if (!path.has_filename()) return;
    std::ofstream file;
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file.open(path, std::ios::binary);
    Unpack(entry, [&](std::string_view piece) { file.write(piece.data(), std::streamsize(piece.size())); });
    file.close();
}

}

bool ZipFile::UnZip(const fs::path& folder, std::string_view archive) {
    try {
        const std::vector<Entry> entries = Read(Bytes(archive));
        for (const Entry& entry : entries) Unpack(entry, [](std::string_view) {});
        for (const Entry& entry : entries) Write(folder, entry);
        return true;
    } catch (const std::exception& error) {
        Logger::Log(std::string("Fehler beim Entpacken: ") + error.what());
        return false;
    }
}

bool ZipFile::UnzipResource(const std::string& path, fs::path destination) {
    const auto file = Assets::File(path, ".zip");
    if (!file) return false;
    std::ostringstream archive;
    archive << std::ifstream(*file, std::ios::binary).rdbuf();
    return UnZip(destination.empty() ? Paths::Data() : destination, archive.str());
}
