#pragma once

#include "game/icons/AddressableHandlers.h"
#include "game/icons/AtlasSprite.h"
#include "game/icons/IAsyncSpriteProvider.h"

// Waits for a sprite. Unlike UntilIsLoaded, it throws FileNotFoundException when the load fails.
Task<> UntilSpriteIsLoaded(std::shared_ptr<AssetHandle<Sprite>> handle, CancellationToken token);

// Loads a picture that the game's data name. Whoever makes one disposes it.
class SpriteAddressableHandler final : public Owned, public IDisposable, public IAsyncSpriteProvider {
public:
	explicit SpriteAddressableHandler(const AtlasSprite& reference, Sprite fallback = {});
	explicit SpriteAddressableHandler(AssetKey address, Sprite fallback = {});
	~SpriteAddressableHandler() override { AddressableHandlers::Remove(id); }

	Sprite fallback() const override { return fallback_; }
	IEventBinder<Sprite>& binder() const override { return loadedSprite; }
	Task<> UntilIsLoaded(CancellationToken token) override;
	// The same, but a load that fails throws FileNotFoundException.
	Task<> UntilIsLoadedOrThrow(CancellationToken token) { return UntilSpriteIsLoaded(handle, token); }
	void Dispose() override;

private:
	void OnLoaded();

	const std::int32_t id = AddressableHandlers::GetId();
	Sprite fallback_;
	std::shared_ptr<AssetHandle<Sprite>> handle;
	mutable BindableEvent<Sprite> loadedSprite;
};
