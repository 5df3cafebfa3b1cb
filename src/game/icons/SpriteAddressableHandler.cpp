#include "game/icons/SpriteAddressableHandler.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"

namespace critters {

namespace {

// Without an atlas, the reference is a separate picture.
AssetKey AddressOf(const AtlasSprite& reference) {
	return AssetKey(IsBlank(reference.atlas) ? reference.sprite : reference.atlas + "/" + reference.sprite);
}

} // namespace

SpriteAddressableHandler::SpriteAddressableHandler(const AtlasSprite& reference, Sprite fallback)
	: SpriteAddressableHandler(AddressOf(reference), std::move(fallback)) {}

SpriteAddressableHandler::SpriteAddressableHandler(AssetKey address, Sprite fallback)
	: fallback_(std::move(fallback)), handle(AssetHandle<Sprite>::Load(std::move(address))) {
	handle->loaded().Bind(this, &SpriteAddressableHandler::OnLoaded);
	AddressableHandlers::Add(id, *this);
}

void SpriteAddressableHandler::OnLoaded() {
	if (const auto sprite = handle->asset()) loadedSprite.Set(*sprite);
}

Task<> SpriteAddressableHandler::UntilIsLoaded(CancellationToken token) { co_await handle->UntilIsLoaded(token); }

Task<> UntilSpriteIsLoaded(std::shared_ptr<AssetHandle<Sprite>> handle, CancellationToken token) {
	co_await handle->UntilIsLoaded(token);
	if (handle->isDone() && !handle->asset()) {
		throw FileNotFoundException("The sprite " + handle->key().address + " cannot be loaded");
	}
}

void SpriteAddressableHandler::Dispose() {
	handle->Dispose();
	loadedSprite.Dispose();
	AddressableHandlers::Remove(id);
}

} // namespace critters
