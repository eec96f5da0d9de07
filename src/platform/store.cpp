#include "platform/store.h"

#include <iomanip>
#include <map>
#include <sstream>

#include "base/log.h"
#include "platform/files.h"

namespace zizod::store {
namespace {

using Entries = std::map<std::string, Bytes>;

Path file() { return files::at(files::storage, "local.store"); }

// The file is read at every use: it is tiny, and two running clients then keep each other's keys.
Entries load() {
    Entries entries;
    std::istringstream text(files::read(file()).value_or(""));
    for (std::string key, value; text >> std::quoted(key) >> std::quoted(value) && text.get() == '\n';)
        entries[key] = value;
    return entries;
}

void save(const Entries& entries) {
    std::ostringstream text;
    for (const auto& [key, value] : entries) text << std::quoted(key) << ' ' << std::quoted(value) << '\n';
    if (!files::write(file(), text.str(), files::Readers::owner)) logLine("Can't write " + file().string());
}

} // namespace

Bytes get(const std::string& key) { return load()[key]; }

void set(const std::string& key, Bytes value) {
    Entries entries = load();
    if (entries[key] == value) return;
    entries[key] = std::move(value);
    save(entries);
}

void clear() { files::remove(file()); }

} // namespace zizod::store
