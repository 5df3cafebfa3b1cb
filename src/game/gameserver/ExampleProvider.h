#pragma once

#include "engine/tasks/Task.h"
#include "platform/connection/MetagameServerError.h"

#include <optional>

namespace core::services::example::protos {
class Items;
}

namespace Velmora {
class IMetagameConnection;
}

// An example of how the game asks its server for something: who the screens talk to, and who knows the route.

// One of the two is there.
struct PlayerItems {
	std::shared_ptr<const core::services::example::protos::Items> items = {};
	std::optional<Velmora::MetagameServerError> error = {};
};

class IExampleHandler {
public:
	virtual ~IExampleHandler() = default;
	// Fails when something else goes wrong than the server's answer.
	virtual Task<PlayerItems> GetPlayerItems() = 0;
};

class ExampleHandler : public Owned, public IExampleHandler {
public:
	explicit ExampleHandler(std::shared_ptr<Velmora::IMetagameConnection> connection)
		: connection(std::move(connection)) {}

	Task<PlayerItems> GetPlayerItems() override;

private:
	const std::shared_ptr<Velmora::IMetagameConnection> connection;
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
