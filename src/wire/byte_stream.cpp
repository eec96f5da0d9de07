#include "wire/byte_stream.h"

#include "wire/record_type.h"

namespace zizod {

void ByteReader::endOfData() { throw BadMessage("unexpected end of data"); }

} // namespace zizod
