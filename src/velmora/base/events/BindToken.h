#pragma once

#include "velmora/base/Owned.h"

#include <functional>

namespace velmora {

// Undoes something once, when disposed: a subscription, a lock, a temporary change. It is not RAII: dropping a token
// without disposing it undoes nothing.
class BindToken : public IDisposable {
public:
	BindToken() = default;
	explicit BindToken(std::function<void()> onDisposeAction) : onDisposeAction(std::move(onDisposeAction)) {}
	void Dispose() override;

private:
	std::function<void()> onDisposeAction;
};

using Token = std::shared_ptr<BindToken>;

Token MakeToken(std::function<void()> onDisposeAction);

} // namespace velmora
