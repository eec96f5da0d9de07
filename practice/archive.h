#pragma once

#include "platform/files.h"
#include "wire/record.h"

#include <functional>
#include <map>

namespace zizod::practice {

/// The folder in which a gateway keeps its records, a file for each. Only one gateway at a time can have it.
class Archive {
public:
    /// Without a folder it keeps nothing. Throws, naming the folder, if it can't be written or is another gateway's.
    explicit Archive(Path folder);
    Archive(const Archive&) = delete;
    ~Archive();

    /// The files' names in order, also of those that were set aside.
    std::vector<std::string> names() const;
    /// Empty if there is no such file. One that can't be read, or isn't `sound`, is set aside with a message.
    Ref<Record> read(const std::string& name, const std::function<bool(Record&)>& sound);
    /// Writes those of the records that have changed, all of them or none, wherever the gateway is killed. A failure is
    /// told once, and the next call should have the same records again.
    bool write(const std::map<std::string, Ref<Record>>& records);

private:
    bool writeTogether(const std::map<std::string, Bytes>& files) const;
    bool moveIntoPlace() const;
    void setAside(const std::string& name, const std::string& reason);

    Path folder_;
    int lock_ = -1;
    std::map<std::string, Bytes> written_;
    bool failing_ = false;
};

} // namespace zizod::practice
