#pragma once

namespace zizod {

class RecordCatalogue;

/// Every record class of the protocol.
const RecordCatalogue& messageCatalogue();

} // namespace zizod
