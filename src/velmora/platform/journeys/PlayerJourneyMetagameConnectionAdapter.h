#pragma once

#include "velmora/platform/connection/IMetagameConnection.h"
#include "velmora/platform/journeys/IPlayerJourneyMetagameAdapter.h"

namespace velmora::PlayerJourney {

// Receives journey updates through the platform's own game server connection.
class PlayerJourneyMetagameConnectionAdapter : public IPlayerJourneyMetagameAdapter {
public:
	explicit PlayerJourneyMetagameConnectionAdapter(std::shared_ptr<IMetagameConnection> connection)
		: connection(std::move(connection)) {}
	void Dispose() override { connection->Dispose(); }

	bool isConnected() const override { return connection->isConnected(); }
	IEventBinder<>& onConnected() override { return connection->onConnected(); }
	IEventBinder<std::optional<MetagameConnectionError>>& onDisconnected() override {
		return connection->onDisconnected();
	}
	void Subscribe(const std::string& route, Callback<JsonValue> callback) override {
		connection->Subscribe<JsonValue>(route, std::move(callback));
	}
	void ClearRouteSubscriptions(const std::string& route) override { connection->ClearRouteSubscriptions(route); }

private:
	std::shared_ptr<IMetagameConnection> connection;
};

} // namespace velmora::PlayerJourney
