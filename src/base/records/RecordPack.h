#pragma once

#include "base/records/Record.h"

// The contents of a record as one block of bytes. Packing makes no objects, so it takes a fraction of the time of a
// copy: the main thread packs what it must not hold up a frame for, and a worker unpacks it. The bytes are good in this
// process only.
void PackValue(const TypeDescriptor& descriptor, const void* value, std::string& bytes); // behind those that are there
// Over a new value, from the beginning of the bytes, which then begin behind it.
void UnpackValue(const TypeDescriptor& descriptor, void* value, std::string_view& bytes);
