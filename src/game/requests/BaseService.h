#pragma once

#include "game/requests/BaseResponse.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Task.h"

#include <exception>
#include <optional>
#include <string>
#include <type_traits>

namespace critters {

class Analytics;
class IRemoteConfig;
class RewardPack;
enum class RestartReason : std::int32_t;

// Dependencies that every service needs.
class ServiceContext : public Owned {
public:
	ServiceContext(Analytics& analytics, IRemoteConfig& remoteConfig)
		: analytics(analytics), remoteConfig(remoteConfig) {}

	Analytics& analytics;
	IRemoteConfig& remoteConfig;
};

// Base of all services, which screens call. A service knows the rules, so it uses optimistic updates: it changes the
// caches at once and sends the request to its backend client, which applies the same change to the save. If the results
// differ, the game restarts from the last written save.
//
//	if (!broker.TryConsume(ItemType::SoftCurrency, price, source)) return Refuse("...");
//	cache.Unlock(id);
//	Expect(client.Unlock(id, disposeToken()), price, "Cost");
//
// When only the backend can know the outcome, the service waits for it:
//
//	const auto answer = co_await client.Breed(parents, disposeToken());
//	if (!Accept(answer)) co_return;
class BaseService : public Owned, public IDisposable {
public:
	// Cancels all requests and waits of the service. An override must call this.
	void Dispose() override;

protected:
	// The name appears in error reports.
	BaseService(std::string name, ServiceContext& context)
		: analytics(context.analytics), remoteConfig(context.remoteConfig), name(std::move(name)) {}

	// Cancelled when the service is disposed. For requests that a screen awaits, use the screen's token.
	CancellationToken disposeToken() const { return disposeTokenSource.token(); }

	// Restarts the game if the response is an error, or its value is not the expected one. A value is a number, a flag
	// or a reward pack. With a valueName, both values are added to the error report, as "expected<Name>" and
	// "actual<Name>".
	void Expect(Task<BaseResponse<>> request, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
	template<class T>
	void Expect(Task<BaseResponse<T>> request, const std::type_identity_t<T>& value, std::string valueName = {},
		const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE()) {
		Compare(std::move(request), ToNumber(value), std::move(valueName), {caller, line}).Forget();
	}
	// Like Expect, but for a different value the report contains the status code of the response.
	template<class T>
	void ExpectKeepingCode(Task<BaseResponse<T>> request, const std::type_identity_t<T>& value,
		const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE()) {
		Check(std::move(request), std::optional(value), {caller, line}).Forget();
	}
	// Restarts the game if the response is an error. Its value does not matter.
	template<class T>
	void ExpectSuccess(
		Task<BaseResponse<T>> request, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE()) {
		Check(std::move(request), std::optional<T>(), {caller, line}).Forget();
	}
	// Returns false and restarts the game if the response is an error.
	bool Accept(const BaseResponse<>& answer, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
	// For a request that the caches do not allow: logs the reason and restarts the game.
	void Refuse(std::string_view reason, std::int32_t code = AnswerCode::Mismatch,
		const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());

	// Return immediately; the restart follows a few frames later.
	void RestartForAccount();
	void RestartGame(const std::exception_ptr& exception);
	template<std::derived_from<std::exception> E>
	void RestartGame(const E& exception) {
		RestartGame(std::make_exception_ptr(exception));
	}

	Analytics& analytics;
	IRemoteConfig& remoteConfig;
	Disposables disposables;
	// Values of the last requests, to be added to error reports. Never cleared.
	OrderedMap<std::string, std::string> exceptionDataBuffer;

private:
	struct CallSite {
		const char* caller;
		int line;
	};

	template<class T>
	static std::int64_t ToNumber(const T& value) {
		if constexpr (std::is_arithmetic_v<T>)
			return static_cast<std::int64_t>(value);
		else
			return HashOf(value.get());
	}
	static std::int64_t HashOf(const RewardPack* pack);

	template<class T>
	Task<> Compare(Task<BaseResponse<T>> request, std::int64_t expected, std::string valueName, CallSite site) {
		const BaseResponse<T> answer = co_await request;
		if (Accept(answer, site.caller, site.line)) Compare(expected, ToNumber(answer.value), valueName, site);
	}
	void Compare(std::int64_t expected, std::int64_t actual, const std::string& valueName, CallSite site);
	template<class T>
	Task<> Check(Task<BaseResponse<T>> request, std::optional<T> expected, CallSite site) {
		const BaseResponse<T> answer = co_await request;
		if (answer.error() || (expected && answer.value != *expected)) Fail(answer.code, site);
	}
	void Fail(std::int32_t code, CallSite site);
	void Restart(
		const std::exception_ptr& exception, RestartReason reason, const OrderedMap<std::string, std::string>* data);

	const std::string name;
	CancellationSource disposeTokenSource;
};

} // namespace critters
