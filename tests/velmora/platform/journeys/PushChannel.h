#pragma once

#include "velmora/platform/journeys/IPlayerJourneyMetagameAdapter.h"

namespace velmora::PlayerJourney {

// A game's own push channel.
struct PushChannel : IPlayerJourneyMetagameAdapter {
	void Dispose() override {}
	bool isConnected() const override { return true; }
	IEventBinder<>& onConnected() override { return connected; }
	IEventBinder<std::optional<MetagameConnectionError>>& onDisconnected() override { return disconnected; }
	void Subscribe(const std::string&, Callback<JsonValue> callback) override { subscribers.push_back(callback); }
	void ClearRouteSubscriptions(const std::string&) override { subscribers.clear(); }
	void Push(std::string_view json) {
		for (const auto& subscriber : subscribers) subscriber(JsonValue::Parse(json));
	}

	BindableEvent<> connected;
	BindableEvent<std::optional<MetagameConnectionError>> disconnected{true};
	std::vector<Callback<JsonValue>> subscribers;
};

} // namespace velmora::PlayerJourney
