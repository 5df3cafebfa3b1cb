#pragma once

#include "services/Fault.h"
#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

#include <deque>

// The local stand-in for all online services: a fake backend for development and tests. It serves their routes over
// real HTTP on the loopback, keeps their state, checks the player's token, and supports fault injection. It is not
// meant to be deployed.
class LocalServices {
public:
	struct Options {
		std::uint16_t port = 0;     // 0: any free one
		std::string stateFile = {}; // empty: the state is not persisted
	};

	// A service together with the lock that blocks request handling, usually held to the end of the expression.
	template<class Service>
	struct Locked {
		std::unique_lock<std::recursive_mutex> lock;
		Service* service;

		Service* operator->() const { return service; }
		Service& operator*() const { return *service; }
	};

	LocalServices() : LocalServices(Options{}) {}
	explicit LocalServices(Options options);

	std::string url(std::string_view path = {}) const { return server->url(path); }
	// The sections of the platform's settings that point every service to this server.
	JsonValue Settings() const;

	// To prepare or inspect a service's state: services.Get<AccountService>()->IssueToken(id).
	template<class Service>
	Locked<Service> Get() {
		for (const auto& [name, service] : services) {
			if (auto* found = dynamic_cast<Service*>(service.get())) return {std::unique_lock(mutex), found};
		}
		throw InvalidOperationException("The service is missing in AllServices.cpp");
	}

	// When several faults match a request, the oldest applies.
	void Inject(Fault fault);
	void ClearFaults();
	// The latest requests whose path has this prefix, oldest first.
	std::vector<ServerRequest> requests(std::string_view path = {}) const;
	void SaveState() const;
	// Saves only after new requests. Call it now and then: writing the state takes longer than a request.
	void SaveChanges();

private:
	// In AllServices.cpp.
	void AddAllServices();
	// The name is the service's key in the state file.
	template<class Service, class... Arguments>
	Service& Add(std::string_view name, Arguments&... arguments) {
		auto service = std::make_shared<Service>(arguments...);
		service->AddRoutes(router);
		services.Set(name, service);
		return *service;
	}

	ServerResponse Handle(const ServerRequest& request);
	std::optional<Fault> TakeFault(const ServerRequest& request);
	void LoadState();

	const Options options;
	mutable std::recursive_mutex mutex;
	OrderedMap<std::string, std::shared_ptr<LocalService>> services;
	Router router;
	bool hasChanged = false;
	std::vector<Fault> faults;
	std::deque<ServerRequest> requests_;
	std::optional<HttpServer> server; // last, so that it starts after the services and stops before them
};
