#include "velmora/engine/assets/Assets.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <unordered_map>

namespace velmora {

namespace {

// Loads that complete at the next update point, and a weak cache: an asset lives as long as somebody holds it.
std::vector<std::function<void()>> due;
std::unordered_map<std::string, std::weak_ptr<const void>> inMemory;
// Handles that wait for a worker.
std::unordered_map<std::string, std::vector<std::shared_ptr<AssetLoading>>> loading;

}  // namespace

AssetLoading::AssetLoading(AssetKey key, const char* kind, LoadFunction load, bool onWorker)
	: key_(std::move(key)), kind(kind), load(load), onWorker(onWorker) {}

void AssetLoading::Start() {
	auto self = SharedFrom(this);
	const std::string name = kind + (":" + key_.address);
	auto present = inMemory[name].lock();
	if (present || !onWorker) {
		due.push_back([self, name, present]() mutable {
			std::exception_ptr failure;
			try {
				if (!present) present = inMemory[name].lock();
				if (!present) present = self->load(self->key_.address);
			} catch (...) {
				failure = std::current_exception();
			}
			self->Report(failure);
			self->Finish(std::move(present));
		});
		return;
	}
	// Concurrent requests for the same asset share one load.
	auto& handles = loading[name];
	handles.push_back(self);
	if (handles.size() > 1) return;
	WorkerPool::Start([name, load = load, address = key_.address] {
		std::shared_ptr<const void> result;
		std::exception_ptr failure;
		try {
			result = load(address);
		} catch (...) {
			failure = std::current_exception();
		}
		MainThread::Post([name, result, failure] {
			const auto handles = std::move(loading[name]);
			loading.erase(name);
			handles.front()->Report(failure);
			for (const auto& handle : handles) Log::Guard("A finished load", [&] { handle->Finish(result); });
		});
	});
}

void AssetLoading::Report(const std::exception_ptr& failure) const {
	if (failure) Log::Exception(failure, std::string("Loading the ") + kind + " " + key_.address);
}

void AssetLoading::Finish(std::shared_ptr<const void> result) {
	if (disposed) return;
	inMemory[kind + (":" + key_.address)] = result;
	content = std::move(result);
	done = true;
	loaded_.Trigger();
}

Task<> AssetLoading::UntilIsLoaded(CancellationToken token) {
	const auto hasEnded = [this] { return done || disposed; };
	if (!hasEnded()) co_await WaitUntil(hasEnded, token);
}

void AssetLoading::Dispose() {
	disposed = true;
	loaded_.Dispose();
}

void AssetLoading::PublishFinished() {
	for (const auto& finish : std::exchange(due, {})) Log::Guard("A finished load", finish);
}

} // namespace velmora
