#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterLeaderboards(Scope& scope);

} // namespace critters
