#pragma once

#include "velmora/base/events/BindToken.h"

#include <initializer_list>
#include <vector>

namespace velmora {

class CancellationState;

// Cooperative cancellation: tells an operation that it is no longer wanted. A default token is never cancelled.
// Thread-safe.
class CancellationToken {
public:
	CancellationToken() = default;
	explicit CancellationToken(std::shared_ptr<CancellationState> state) : state(std::move(state)) {}

	bool isCancelled() const;
	bool canBeCancelled() const { return state != nullptr; }
	void ThrowIfCancelled() const;
	// Runs the action inside Cancel, or at once when already cancelled. Disposing the result unregisters it.
	Token Register(std::function<void()> action) const;

private:
	std::shared_ptr<CancellationState> state;
};

// Creates cancellation tokens and cancels them. Cancel runs the registered actions before it returns; when one throws,
// the others still run and the first exception is rethrown. Destroying a source cancels nothing.
class CancellationSource {
public:
	CancellationSource();
	// Cancelled together with any of the given tokens.
	explicit CancellationSource(std::initializer_list<CancellationToken> linked);
	CancellationSource(CancellationSource&&) noexcept = default;
	CancellationSource& operator=(CancellationSource&& other) noexcept;
	~CancellationSource();

	CancellationToken token() const { return CancellationToken(state); }
	bool isCancelled() const { return token().isCancelled(); }
	void Cancel();
	// Cancels the current token and returns a fresh one, which is linked to the given tokens.
	CancellationToken Replace(std::initializer_list<CancellationToken> linked = {});

private:
	std::shared_ptr<CancellationState> state;
	std::vector<Token> links;
};

} // namespace velmora
