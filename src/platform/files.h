#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>

#include "base/text.h"

namespace zizod {

using Path = std::filesystem::path;

/// Files, read and written whole. Nothing here throws: what can't be done says so in its result.
namespace files {

/// `application` holds the running program and what ships with it. `storage` is the program's private folder:
/// $ZIZOD_STORAGE, else "zizod" in the user's data folder. `documents` lies inside it.
enum Folder { application, storage, documents, home };

/// A path in one of the four folders; empty where the system has no such folder or `relative` leads out of it.
Path at(Folder folder, const std::string& relative = "");

/// Puts a folder elsewhere for the rest of the run; an empty path brings the usual one back.
void relocate(Folder folder, Path path);

/// `relative` below `root`; empty for whatever leads out of it. Names from outside go through here first.
Path inside(const Path& root, const std::string& relative);

/// The file that a location names: a query ("?r=0.12") is dropped, a relative one starts at the application folder.
Path locate(const std::string& location);

bool exists(const Path& path);
bool isFolder(const Path& path);

/// 0 for a missing file.
int64_t size(const Path& path);

std::optional<Bytes> read(const Path& path);

enum class Readers { everybody, owner };

/// Replaces the file in one step, so that a crash leaves the old or the new one. Missing folders are made.
bool write(const Path& path, const Bytes& content, Readers readers = Readers::everybody);

bool append(const Path& path, const Bytes& content);

/// Moves a file or a folder, replacing a file at `to`. Missing folders are made.
bool move(const Path& from, const Path& to);

/// A folder goes with all that it holds.
void remove(const Path& path);

void makeFolder(const Path& path);

} // namespace files
} // namespace zizod
