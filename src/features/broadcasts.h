#pragma once

namespace zizod {

/// The one table that says what each push of the server does.
struct Broadcasts {
    /// Subscribes all pushes. It runs after every set-up of the connector, which forgets those of the last connection.
    static void setup();
};

} // namespace zizod
