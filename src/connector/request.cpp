/*
 * Turns the map arguments of requests into values, with null for an empty map.
 */
#include "connector/request.h"

namespace zizod {

Value argumentValue(const TextMap& map) { return map.empty() ? Value() : Value::map({map.begin(), map.end()}); }

Value argumentValue(const CountMap& map) { return map.empty() ? Value() : Value::map({map.begin(), map.end()}); }

} // namespace zizod
