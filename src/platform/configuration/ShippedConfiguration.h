#pragma once

#include "platform/configuration/IConfiguration.h"

namespace Velmora {

// Reads scopes from the files that ship with the app: settings/configuration/<scope>.json.
class ShippedConfiguration : public Owned, public IConfiguration {
public:
	Task<Result<Scopes>> FetchScopes(std::vector<std::string> scopes, GetScopesArguments arguments) override;
};

} // namespace Velmora
