#pragma once

#include "base/events/BindToken.h"

#include <initializer_list>
#include <vector>

class CancellationState;

// Tells work that it is no longer wanted. A default token is never cancelled. May be asked from any thread.
class CancellationToken {
public:
	CancellationToken() = default;
	explicit CancellationToken(std::shared_ptr<CancellationState> state) : state(std::move(state)) {}

	bool isCancelled() const;
	bool canBeCancelled() const { return state != nullptr; }
	void ThrowIfCancelled() const;
	// Runs the action inside Cancel, or at once when that has happened already. Disposing the result takes it back.
	Token Register(std::function<void()> action) const;

private:
	std::shared_ptr<CancellationState> state;
};

// The side that cancels. Cancel runs the registered actions before it returns; when one fails, the others still run and
// the first failure is thrown. Dropping a source cancels nothing.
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
	// Cancels, then starts anew and gives the new token, which is cancelled together with any of the given ones.
	CancellationToken Replace(std::initializer_list<CancellationToken> linked = {});

private:
	std::shared_ptr<CancellationState> state;
	std::vector<Token> links;
};
