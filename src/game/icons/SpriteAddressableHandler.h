#pragma once

#include "game/icons/AddressableHandlers.h"
#include "game/icons/AtlasSprite.h"
#include "game/icons/IAsyncSpriteProvider.h"

namespace critters {

// Waits until the sprite is loaded. Throws FileNotFoundException if that fails, unlike UntilIsLoaded.
Task<> UntilSpriteIsLoaded(std::shared_ptr<AssetHandle<Sprite>> handle, CancellationToken token);

// Loads a sprite asynchronously. The creator disposes the handler.
class SpriteAddressableHandler final : public Owned, public IDisposable, public IAsyncSpriteProvider {
public:
	explicit SpriteAddressableHandler(const AtlasSprite& reference, Sprite fallback = {});
	explicit SpriteAddressableHandler(AssetKey address, Sprite fallback = {});
	~SpriteAddressableHandler() override { AddressableHandlers::Remove(id); }

	Sprite fallback() const override { return fallback_; }
	IEventBinder<Sprite>& binder() const override { return loadedSprite; }
	Task<> UntilIsLoaded(CancellationToken token) override;
	// Like UntilIsLoaded, but throws FileNotFoundException if loading fails.
	Task<> UntilIsLoadedOrThrow(CancellationToken token) { return UntilSpriteIsLoaded(handle, token); }
	void Dispose() override;

private:
	void OnLoaded();

	const std::int32_t id = AddressableHandlers::GetId();
	Sprite fallback_;
	std::shared_ptr<AssetHandle<Sprite>> handle;
	mutable BindableEvent<Sprite> loadedSprite;
};

} // namespace critters
