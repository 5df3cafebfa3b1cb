#pragma once

#include "velmora/base/Enum.h"
#include "velmora/platform/core/threading/DispatchedWork.h"

#include <optional>

namespace velmora {

ENUM(ThreadType, Main, Background);

// Where the work runs. When Dispatch gets no options at all, it runs on the main thread.
struct DispatchOptions {
	ThreadType threadType = ThreadType::Background;
	bool shouldUseNativeThread = false; // attach the thread to the phone's runtime during the work
};

// Runs functions on the main thread or on a worker, at once or after a delay. Can be called from any thread; never
// blocks and never throws, since failures go to the returned handle. From the main thread, work for the main thread
// runs inside the call, otherwise at the next update point, in order.
class IPlatformThreading {
public:
	virtual ~IPlatformThreading() = default;

	template<class Function>
	auto Dispatch(
		Function function, std::optional<DispatchOptions> options = {}, CancellationToken cancellationToken = {}) {
		return Hand(std::move(function), [&](std::shared_ptr<DispatchedWork> work) {
			Start(std::move(work), options.value_or(DispatchOptions{ThreadType::Main}), std::move(cancellationToken));
		});
	}

	template<class Function>
	auto DispatchAfter(std::int32_t milliseconds, Function function, std::optional<DispatchOptions> options = {},
		CancellationToken cancellationToken = {}) {
		return Hand(std::move(function), [&](std::shared_ptr<DispatchedWork> work) {
			StartAfter(milliseconds, std::move(work), options.value_or(DispatchOptions{ThreadType::Main}),
				std::move(cancellationToken));
		});
	}

protected:
	virtual void Start(std::shared_ptr<DispatchedWork> work, DispatchOptions options, CancellationToken token) = 0;
	virtual void StartAfter(std::int32_t milliseconds, std::shared_ptr<DispatchedWork> work, DispatchOptions options,
		CancellationToken token) = 0;

private:
	template<class Function, class StartFunction>
	static auto Hand(Function function, StartFunction start) {
		using T = std::invoke_result_t<Function&>;
		if constexpr (std::is_void_v<T>) {
			auto work = std::make_shared<DispatchedWork>(std::move(function));
			start(work);
			return Dispatched<>(std::move(work));
		} else {
			auto value = std::make_shared<std::optional<T>>();
			auto work = std::make_shared<DispatchedWork>(
				[value, function = std::move(function)]() mutable { value->emplace(function()); });
			start(work);
			return Dispatched<T>(std::move(work), std::move(value));
		}
	}
};

} // namespace velmora
