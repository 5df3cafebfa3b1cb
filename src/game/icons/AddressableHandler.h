#pragma once

#include "base/events/BindableEvent.h"
#include "engine/assets/Assets.h"
#include "game/icons/AddressableHandlers.h"

// The read side of an asset that may still be loading.
template<class T>
class IAddressableProvider : public IDisposable {
public:
	using Asset = std::shared_ptr<const T>;

	// Empty until the load has succeeded; never the fallback.
	virtual Asset loadedAsset() const = 0;
	virtual Asset fallbackAsset() const = 0;
	virtual IEventBinder<Asset>& loadedAssetBinder() = 0;
	virtual IEventBinder<float>& progressBinder() = 0;
};

// Owns one load of a template, sprite or sound and publishes its outcome as bindable values. The load starts at once.
// One that fails is logged by the loader and ends without an asset. Whoever makes a handle disposes it.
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

	// The load has ended, with or without success.
	bool isLoaded() const { return handle->isDone(); }
	bool requiresDownload() const { return handle->downloadSize() > 0; }
	// Cancelling the wait does not stop the load.
	Task<> UntilIsLoaded(CancellationToken cancellation = {}) { return handle->UntilIsLoaded(std::move(cancellation)); }

	// The last asset stays readable; a load that still runs is never published.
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
