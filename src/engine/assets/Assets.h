#pragma once

#include "base/events/BindableEvent.h"
#include "engine/assets/AssetKey.h"
#include "engine/tasks/Waits.h"

#include <cstdint>
#include <vector>

// Finds the game's files by address. A file's address is its name without the ending; others stand in addresses.csv.
// Whatever asks for an asset names an address, so no text from outside can lead to another file.
class Catalogue {
public:
	// Looks through these folders, the later ones first in line. Replaces what was open before.
	static void Open(const std::vector<std::string>& folders);
	// The file with this address and ending (".xml"), or an empty text.
	static std::string FileOf(std::string_view address, std::string_view ending);
	// Which drawing of its file an address means; empty when it means the whole file.
	static std::string DrawingOf(std::string_view address);
	// The content of such a file. Throws a FileNotFoundException that names the address when there is none, and another
	// FileException when it cannot be read.
	static std::string Read(std::string_view address, std::string_view ending);
	static bool Has(std::string_view address, std::string_view ending) { return !FileOf(address, ending).empty(); }
};

// How a kind of asset is loaded. Specialise it with `static std::shared_ptr<const T> Load(const std::string& address)`,
// which throws when it cannot, `static constexpr const char* kind`, its name in messages, and `static constexpr bool
// onWorker`, true when Load may run on a worker.
template<class T>
struct AssetLoader;

// The part of a handle that does not depend on the kind of asset.
class AssetLoading : public Owned, public IDisposable {
public:
	using LoadFunction = std::shared_ptr<const void> (*)(const std::string& address);

	const AssetKey& key() const { return key_; }
	bool isDone() const { return done; }
	float fraction() const { return done ? 1.0f : 0.0f; }
	// Everything ships with the game.
	std::int64_t downloadSize() const { return 0; }
	IEventBinder<>& loaded() { return loaded_; }
	// Ends with the load, also without success, or when the handle is disposed. Cancelling it does not stop the load.
	Task<> UntilIsLoaded(CancellationToken token = {});

	// The last asset stays readable; handlers are no longer called.
	void Dispose() override;

	// Publishes the loads that have ended. Part of the update point, before the waits are examined.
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

// A hold on an asset. The load starts when the handle is made and ends at an update point, even for an asset that is
// there already. A load that fails is logged, counts as done and leaves the asset empty.
template<class T>
class AssetHandle final : public AssetLoading {
public:
	static std::shared_ptr<AssetHandle> Load(AssetKey key) {
		std::shared_ptr<AssetHandle> handle = Held(new AssetHandle(std::move(key)));
		handle->Start();
		return handle;
	}

	// Empty until loaded.
	std::shared_ptr<const T> asset() const { return std::static_pointer_cast<const T>(content); }

private:
	explicit AssetHandle(AssetKey key)
		: AssetLoading(
			  std::move(key), AssetLoader<T>::kind,
			  [](const std::string& address) -> std::shared_ptr<const void> { return AssetLoader<T>::Load(address); },
			  AssetLoader<T>::onWorker) {}
};
