#pragma once

#include "platform/files.h"

#include <cstdlib>

namespace zizod {

/// While it lives, the storage folder (and with it the local store), or another of the four, is a new and empty one.
class TemporaryStorage {
public:
    explicit TemporaryStorage(files::Folder folder = files::storage) : folder_(folder), before_(files::at(folder)) {
        std::string pattern = std::filesystem::temp_directory_path() / "zizod-XXXXXX";
        if (!::mkdtemp(pattern.data())) throw std::runtime_error("Can't make " + pattern);
        path_ = pattern;
        files::relocate(folder_, path_);
    }
    TemporaryStorage(const TemporaryStorage&) = delete;
    ~TemporaryStorage() {
        files::relocate(folder_, before_);
        files::remove(path_);
    }

    const Path& path() const { return path_; }

private:
    files::Folder folder_;
    Path before_, path_;
};

} // namespace zizod
