#pragma once

#include "platform/files.h"

namespace zizod::launcher {

constexpr auto VERSION_FILE_NAME = "resVersion.txt";

/// The resource storage folder, made if it is missing. A PC has none.
Path getResVersionBaseDir();

/// The version of the resources in that folder; empty while none are installed.
std::string getResVersion();
bool writeResVersion(const std::string& version);

/// The application's own version; empty on a PC.
std::string getAppVersionLabel();

/// Testers put a file "QA.a" into their home folder: they get other notices, and the login server their login data.
bool isQA();

} // namespace zizod::launcher
