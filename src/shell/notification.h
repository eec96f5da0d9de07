#pragma once

namespace zizod {

/// The name of a notification that carries data, and the type of that data. `post` and `on` hold both sides to it.
template<class Data> struct Notification { const char* name; };

} // namespace zizod
