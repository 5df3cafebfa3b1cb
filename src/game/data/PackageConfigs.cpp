#include "game/data/PackageConfigs.h"

#include "base/records/Members.h"

void PackageConfigs::List(Members& m) { m("NimbelConfig", nimbelConfig); }
