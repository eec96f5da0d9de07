#pragma once

#include "base/value.h"

#include <optional>
#include <string>
#include <vector>

namespace zizod {

/// One game server of the server list.
struct ServerVO {
    std::string id;
    std::string name;
    std::string host;
    int port = 0;
    std::string serviceId; ///< A decimal number; "0" lets the player choose among the services of `serviceType`.
    std::string serviceType;
    int crowd = 0;
    std::string version;

    static ServerVO read(const Value& entry);
};

/// Where the server list says that the newest version lies.
struct VersionVO {
    std::string patch;
    std::string version;
    std::string resPatch;
};

/// The server list and the player's choice, as the launcher hands them over. They outlive the session, because the
/// launcher chooses before a session begins.
class Servers {
public:
    /// Reads the server list's reply. When no entry has that id, the former choice stays.
    static void init(const Value& json, const std::string& selectedServerId);

    static inline VersionVO version;
    static inline std::vector<ServerVO> serverList;
    static inline std::optional<ServerVO> selectedServer;
};

} // namespace zizod
