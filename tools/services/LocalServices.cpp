#include "services/LocalServices.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"

#include <algorithm>

namespace {

constexpr std::size_t RememberedRequests = 1000;

// All services share one port, so their routes must differ.
constexpr const char* PlatformHosts[] = {"Audience", "Authentication", "ChatAuth", "ChatBroker", "ChatHistory",
	"ClanRecommendation", "Clans", "CloudSave", "Configuration", "DeepLink", "Friends", "Leaderboards", "Mailbox",
	"PlayerJourney", "Playtest", "PushApi", "Store", "UserReport", "Wallet"};

ServerResponse Spoiled(ServerResponse response, const Fault& fault) {
	if (fault.kind == FaultKind::Slow) response.delay = fault.delay;
	if (fault.kind == FaultKind::Garbage) response.body = "<html>Please sign in to this network</html>";
	if (fault.kind == FaultKind::Cut) {
		response.body.resize(response.body.size() / 2);
		response.isCut = true;
	}
	return response;
}

} // namespace

LocalServices::LocalServices(Options options) : options(std::move(options)) {
	router.AddPublic("GET", "/", [](const Call&) { return ServerResponse{.body = "The local services are up."}; });
	AddAllServices();
	LoadState();
	server.emplace([this](const ServerRequest& request) { return Handle(request); }, this->options.port);
}

JsonValue LocalServices::Settings() const {
	JsonValue settings;
	settings["Network"]["ServerUrl"] = url("/"); // the URL of the game's connectivity check
	JsonValue& hosts = settings["ServiceHosts"];
	hosts["Scheme"] = "http";
	hosts["Port"] = server->port();
	for (const char* name : PlatformHosts) hosts[name] = "127.0.0.1";

	const std::lock_guard lock(mutex);
	for (const auto& [name, service] : services) service->AddSettings(settings, url());
	return settings;
}

void LocalServices::Inject(Fault fault) {
	const std::lock_guard lock(mutex);
	faults.push_back(std::move(fault));
}

void LocalServices::ClearFaults() {
	const std::lock_guard lock(mutex);
	faults.clear();
}

std::vector<ServerRequest> LocalServices::requests(std::string_view path) const {
	const std::lock_guard lock(mutex);
	std::vector<ServerRequest> found;
	std::ranges::copy_if(requests_, std::back_inserter(found),
		[path](const ServerRequest& each) { return each.path.starts_with(path); });
	return found;
}

ServerResponse LocalServices::Handle(const ServerRequest& request) {
	const std::lock_guard lock(mutex);
	if (requests_.size() == RememberedRequests) requests_.pop_front();
	requests_.push_back(request);

	const std::optional<Fault> fault = TakeFault(request);
	if (fault && fault->kind == FaultKind::Down) return {.isDropped = true};
	if (fault && fault->kind == FaultKind::Error) return {fault->status, fault->body, fault->headers};

	const ServerResponse response = router.Handle(request);
	hasChanged = true;
	return fault ? Spoiled(response, *fault) : response;
}

std::optional<Fault> LocalServices::TakeFault(const ServerRequest& request) {
	for (Fault& fault : faults) {
		const bool fits = request.path.starts_with(fault.path) &&
			(fault.method.empty() || fault.method == request.method);
		if (!fits || fault.count <= 0) continue;
		--fault.count;
		return fault;
	}
	return std::nullopt;
}

void LocalServices::LoadState() {
	if (options.stateFile.empty() || !Files::Exists(options.stateFile)) return;
	const JsonValue state = JsonValue::Parse(Files::ReadAllText(options.stateFile));
	for (const auto& [name, service] : services) {
		if (!state[name].IsNull()) service->LoadState(state[name]);
	}
}

void LocalServices::SaveChanges() {
	const std::lock_guard lock(mutex);
	if (std::exchange(hasChanged, false)) SaveState();
}

void LocalServices::SaveState() const {
	if (options.stateFile.empty()) return;
	const std::lock_guard lock(mutex);
	JsonValue state;
	for (const auto& [name, service] : services) state[name] = service->SaveState();
	Log::Guard("saving the services' state",
		[&] { Files::WriteAllText(options.stateFile, state.Write(JsonStyle::Indented)); });
}
