#pragma once

#include "velmora/base/records/Record.h"

namespace velmora {

// A binary snapshot of a record, appended to `bytes`. Packing creates no objects, so it takes a fraction of the time of
// a deep copy: the main thread packs, and a worker thread unpacks and does the slow work. The format is valid only
// within this process.
void PackValue(const TypeDescriptor& descriptor, const void* value, std::string& bytes);
// Unpacks into a default-constructed value, and advances `bytes` past what was read.
void UnpackValue(const TypeDescriptor& descriptor, void* value, std::string_view& bytes);

} // namespace velmora
