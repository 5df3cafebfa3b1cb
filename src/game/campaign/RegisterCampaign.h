#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterCampaign(Scope& scope);

} // namespace critters
