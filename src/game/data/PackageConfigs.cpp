#include "game/data/PackageConfigs.h"

#include "velmora/base/records/Members.h"

namespace critters {

void PackageConfigs::List(Members& m) { m("NimbelConfig", nimbelConfig); }

} // namespace critters
