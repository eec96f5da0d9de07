#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/ref.h"
#include "base/text.h"

namespace zizod {

/// A zip archive in memory. Whatever is wrong with it is thrown as `BadDocument`, which tells `name`.
class Zip : public Counted {
public:
    /// Refuses an archive with an absurd number or size of entries.
    explicit Zip(Bytes archive, std::string name = "zip archive");
    ~Zip() override;

    /// In the archive's order; folders end in "/". They come from outside: see `files::inside`.
    const std::vector<std::string>& names() const;

    /// The unpacked content, tested against its checksum.
    Bytes entry(size_t index);

private:
    struct Reader;
    std::unique_ptr<Reader> reader_;
};

/// Packs names and contents into an archive.
Bytes writeZip(const std::vector<std::pair<std::string, Bytes>>& entries);

} // namespace zizod
