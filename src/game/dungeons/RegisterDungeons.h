#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterDungeons(Scope& scope);

} // namespace critters
