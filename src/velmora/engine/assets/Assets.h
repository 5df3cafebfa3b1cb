#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/tasks/Waits.h"

#include <cstdint>
#include <vector>

namespace velmora {

// The asset catalogue: maps addresses to the game's files. A file's address is its name without the extension; aliases
// are listed in addresses.csv. Assets are requested only by address, which rules out path traversal.
class Catalogue {
public:
	// Indexes these folders recursively; later ones override earlier ones. Replaces the previous index.
	static void Open(const std::vector<std::string>& folders);
	// The path of the file with this address and extension (".xml"), or an empty string.
	static std::string FileOf(std::string_view address, std::string_view ending);
	// Which drawing of its file an address means; empty when it means the whole file.
	static std::string DrawingOf(std::string_view address);
	// The content of such a file. Throws a FileNotFoundException that names the address when there is none, and another
	// FileException when it cannot be read.
	static std::string Read(std::string_view address, std::string_view ending);
	static bool Has(std::string_view address, std::string_view ending) { return !FileOf(address, ending).empty(); }
};

// The trait that loads one kind of asset. Specialize it with `static std::shared_ptr<const T> Load(const std::string&
// address)`, which throws on failure, `static constexpr const char* kind`, its name in messages, and `static constexpr
// bool onWorker`, true when Load may run on a worker thread.
template<class T>
struct AssetLoader;

// The type-erased base of AssetHandle: load state, the asset cache and the completion event.
class AssetLoading : public Owned, public IDisposable {
public:
	using LoadFunction = std::shared_ptr<const void> (*)(const std::string& address);

	const AssetKey& key() const { return key_; }
	bool isDone() const { return done; }
	float fraction() const { return done ? 1.0f : 0.0f; }
	// Always 0: every asset ships with the game.
	std::int64_t downloadSize() const { return 0; }
	IEventBinder<>& loaded() { return loaded_; }
	// Completes when the load ends, successfully or not, or when the handle is disposed. Cancelling the wait does not
	// stop the load.
	Task<> UntilIsLoaded(CancellationToken token = {});

	// The last asset stays readable; handlers are no longer called.
	void Dispose() override;

	// Publishes the finished loads. Runs at the update point, before coroutines resume.
	static void PublishFinished();

protected:
	AssetLoading(AssetKey key, const char* kind, LoadFunction load, bool onWorker);
	void Start();

	std::shared_ptr<const void> content;

private:
	void Report(const std::exception_ptr& failure) const;
	void Finish(std::shared_ptr<const void> result);

	AssetKey key_;
	const char* kind;
	LoadFunction load;
	bool onWorker;
	bool done = false;
	bool disposed = false;
	BindableEvent<> loaded_;
};

// A reference-counted handle to an asset that loads asynchronously. The load starts when the handle is created and
// completes at an update point, even when the asset is cached. A failed load is logged, counts as done and leaves the
// asset null.
template<class T>
class AssetHandle final : public AssetLoading {
public:
	static std::shared_ptr<AssetHandle> Load(AssetKey key) {
		std::shared_ptr<AssetHandle> handle = Held(new AssetHandle(std::move(key)));
		handle->Start();
		return handle;
	}

	// Null until loaded.
	std::shared_ptr<const T> asset() const { return std::static_pointer_cast<const T>(content); }

private:
	explicit AssetHandle(AssetKey key)
		: AssetLoading(
			  std::move(key), AssetLoader<T>::kind,
			  [](const std::string& address) -> std::shared_ptr<const void> { return AssetLoader<T>::Load(address); },
			  AssetLoader<T>::onWorker) {}
};

} // namespace velmora
