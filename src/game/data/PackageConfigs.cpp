#include "game/data/PackageConfigs.h"

#include "base/Members.h"

void PackageConfigs::List(Members& m) { m("NimbelConfig", nimbelConfig); }
