#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/connection/MetagameServerError.h"

#include <optional>

namespace core::services::example::protos {
class Items;
}
namespace velmora {
class IMetagameConnection;
}

namespace critters {

// An example for requests to the game server: screens use the provider, and the handler knows the route.

// Contains either the items or an error.
struct PlayerItems {
	std::shared_ptr<const core::services::example::protos::Items> items = {};
	std::optional<MetagameServerError> error = {};
};

class IExampleHandler {
public:
	virtual ~IExampleHandler() = default;
	// Throws only for failures other than an error response of the server.
	virtual Task<PlayerItems> GetPlayerItems() = 0;
};

class ExampleHandler : public Owned, public IExampleHandler {
public:
	explicit ExampleHandler(std::shared_ptr<IMetagameConnection> connection) : connection(std::move(connection)) {}

	Task<PlayerItems> GetPlayerItems() override;

private:
	const std::shared_ptr<IMetagameConnection> connection;
};

class IExampleProvider {
public:
	virtual ~IExampleProvider() = default;
	virtual Task<PlayerItems> GetPlayerItems() = 0;
};

class ExampleProvider : public Owned, public IExampleProvider {
public:
	explicit ExampleProvider(std::shared_ptr<IExampleHandler> handler) : handler(std::move(handler)) {}

	Task<PlayerItems> GetPlayerItems() override { return handler->GetPlayerItems(); }

private:
	const std::shared_ptr<IExampleHandler> handler;
};

} // namespace critters
