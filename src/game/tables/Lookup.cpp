#include "game/tables/Lookup.h"

#include "base/Exception.h"

void ThrowDuplicateKey(const std::string& key) { throw ArgumentException("Two records have the key " + key); }
