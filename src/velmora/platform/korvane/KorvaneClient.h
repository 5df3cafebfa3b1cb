#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/korvane/EventManager.h"
#include "velmora/platform/korvane/KorvaneBinding.h"
#include "velmora/platform/korvane/serializers/SerializerFactory.h"

namespace velmora {

struct NetworkStateChange {
	KorvaneNetWorkState state{};
	std::optional<NetworkError> error;
};

// The client library for the game server: it connects with a handshake, sends requests whose responses are matched by
// id, and subscribes to push messages by route. Accounts, retries and queues are handled elsewhere. Callbacks run on
// the thread chosen by the options' dispatcher. After Dispose, all operations throw.
class KorvaneClient final : public IKorvaneListener, public IDisposable {
public:
	// Uses the transport's default timeout.
	static constexpr std::int32_t DefaultTimeout = -1;

	// A factory function, since the binding needs a weak pointer to the client.
	static std::shared_ptr<KorvaneClient> Create(const KorvaneClientOptions& options);
	~KorvaneClient() override;

	IEventBinder<NetworkStateChange>& netWorkStateChangedEvent() { return stateChanged; }
	KorvaneClientState state() const { return binding().state(); }
	void SetSerializerFactory(std::shared_ptr<ISerializerFactory> factory) { serializerFactory = std::move(factory); }

	void Connect(std::string host, std::int32_t port, const OrderedMap<std::string, std::string>& handshakeOptions);
	void Disconnect() { binding().Disconnect(); }
	// On success, decodes into `response` and calls `action`, otherwise calls errorAction. May call back before
	// returning.
	void Request(std::string route, const Payload& message, Payload response, std::function<void()> action,
		EventManager::ErrorCallback errorAction, std::int32_t timeout = DefaultTimeout);
	void OnRoute(const std::string& route, PushHandler handler);
	void OffRoute(const std::string& route) { eventManager.RemoveOnRouteEvent(route); }
	// Fails all pending requests before returning.
	void Dispose() override;

private:
	KorvaneClient() = default;

	void OnRequestResponse(std::uint32_t requestId, const std::string& body) override;
	void OnRequestError(std::uint32_t requestId, const KorvaneError& error) override;
	void OnNetworkEvent(KorvaneNetWorkState state, const std::optional<NetworkError>& error) override;
	void OnUserDefinedPush(const std::string& route, const std::string& serializedBody) override;

	KorvaneBinding& binding() const;
	std::shared_ptr<IKorvaneSerializer> SerializerFor(const Payload& payload) const;

	BindableEvent<NetworkStateChange> stateChanged{true};
	std::shared_ptr<ISerializerFactory> serializerFactory = std::make_shared<SerializerFactory>();
	EventManager eventManager;
	std::uint32_t lastRequestId = 0;
	std::unique_ptr<KorvaneBinding> binding_; // null after Dispose
};

} // namespace velmora
