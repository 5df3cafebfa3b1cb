#pragma once

#include "game/icons/AddressableHandlers.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/assets/Assets.h"

namespace critters {

// Read access to an asset that is loaded asynchronously.
template<class T>
class IAddressableProvider : public IDisposable {
public:
	using Asset = std::shared_ptr<const T>;

	// Null until the asset is loaded. Never returns the fallback.
	virtual Asset loadedAsset() const = 0;
	virtual Asset fallbackAsset() const = 0;
	virtual IEventBinder<Asset>& loadedAssetBinder() = 0;
	virtual IEventBinder<float>& progressBinder() = 0;
};

// Loads a template, sprite or sound asynchronously and provides it as an observable value. Loading starts in the
// constructor. If it fails, the loader logs an error and there is no asset. The creator disposes the handler.
template<class T>
class AddressableHandler final : public Owned, public IAddressableProvider<T> {
public:
	using Asset = std::shared_ptr<const T>;

	explicit AddressableHandler(AssetKey address, Asset fallback = nullptr)
		: handle(AssetHandle<T>::Load(std::move(address))), fallback(std::move(fallback)) {
		handle->loaded().Bind(this, &AddressableHandler::Publish);
		AddressableHandlers::Add(id, *this);
	}
	~AddressableHandler() override { AddressableHandlers::Remove(id); }

	Asset loadedAsset() const override { return assetLoaded.value(); }
	Asset fallbackAsset() const override { return fallback; }
	IEventBinder<Asset>& loadedAssetBinder() override { return assetLoaded; }
	IEventBinder<float>& progressBinder() override { return progress; }

	// True when loading has ended, whether or not it succeeded.
	bool isLoaded() const { return handle->isDone(); }
	bool requiresDownload() const { return handle->downloadSize() > 0; }
	// Cancelling ends only the wait, not the loading.
	Task<> UntilIsLoaded(CancellationToken cancellation = {}) { return handle->UntilIsLoaded(std::move(cancellation)); }

	// The last asset can still be read, but a load in progress no longer changes it.
	void Dispose() override {
		assetLoaded.Dispose();
		progress.Dispose();
		handle->Dispose();
		AddressableHandlers::Remove(id);
	}

private:
	void Publish() {
		progress.Set(handle->fraction());
		assetLoaded.Set(handle->asset());
	}

	const std::int32_t id = AddressableHandlers::GetId();
	const std::shared_ptr<AssetHandle<T>> handle;
	const Asset fallback;
	BindableEvent<float> progress;
	BindableEvent<Asset> assetLoaded;
};

} // namespace critters
