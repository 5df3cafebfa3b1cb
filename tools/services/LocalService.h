#pragma once

#include "services/Router.h"

// The base class of the simulated online services. Handlers run one at a time, so a service needs no lock of its own.
class LocalService {
public:
	virtual ~LocalService() = default;

	virtual void AddRoutes(Router& router) = 0;
	// For a service that needs more of the platform's settings than its host. The URL is the stand-in's own.
	virtual void AddSettings(JsonValue& /*settings*/, const std::string& /*url*/) const {}

	// Serializes the state that persists across restarts of ./services.
	virtual JsonValue SaveState() const { return {}; }
	virtual void LoadState(const JsonValue& /*json*/) {}
};

// A service whose whole state is one record, list or map.
template<class State>
class StatefulService : public LocalService {
public:
	JsonValue SaveState() const override { return ToJsonValue(state); }
	void LoadState(const JsonValue& json) override { state = FromJson<State>(json); }

protected:
	State state;
};
