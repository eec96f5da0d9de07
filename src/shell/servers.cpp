/*
 * Reads the launcher's JSON reply into static fields: the newest version, the server list and the
 * chosen server. The list is rebuilt on each call, while the choice changes only on a match.
 */
#include "shell/servers.h"

#include "base/text.h"

namespace zizod {

ServerVO ServerVO::read(const Value& entry) {
    return {.id = entry["id"].toText(),
            .name = entry["serverName"].toText(),
            .host = entry["ip"].toText(),
            .port = toWhole(entry["port"].toText()),
            .serviceId = entry["serviceId"].toText(),
            .serviceType = entry["serviceType"].toText(),
            .crowd = toWhole(entry["crowd"].toText()),
            .version = entry["version"].toText()};
}

void Servers::init(const Value& json, const std::string& selectedServerId) {
    const Value& patch = json["patch"];
    version = {
        .patch = patch["appUrl"].toText(), .version = patch["version"].toText(), .resPatch = patch["resUrl"].toText()};
    serverList.clear();
    for (const Value& entry : json["servers"].items()) {
        serverList.push_back(ServerVO::read(entry));
        // A copy, so it outlasts the next clearing of the list. If several entries share the id,
        // the last one wins.
        if (serverList.back().id == selectedServerId) selectedServer = serverList.back();
    }
}

} // namespace zizod
