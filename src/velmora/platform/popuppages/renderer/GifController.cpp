/*
 * Steps through the sprites of an animation by accumulated frame time, and advances once the
 * current delay has passed and the next sprite's texture pages are loaded.
 */
#include "velmora/platform/popuppages/renderer/GifController.h"

#include "velmora/engine/Time.h"
#include "velmora/engine/picture/SpriteSource.h"
#include "velmora/engine/scene/Object.h"

namespace velmora::Popups {

bool PrepareToDraw(const Sprite& sprite) {
	bool isLoaded = true;
	// There is no early exit, since the pages of the remaining tiles have to be requested too.
	for (const SpriteSource* tile = sprite.source(); tile; tile = tile->nextTile.get())
		isLoaded &= TexturePages::Use(tile->page);
	return isLoaded;
}

void GifController::Setup(std::vector<Sprite> newFrames, std::vector<float> newDelays) {
	frames = std::move(newFrames);
	delays = std::move(newDelays);
	// Missing delays become 0, so delays[current] stays within range.
	delays.resize(frames.size());
}

void GifController::OnUpdate() {
	if (frames.size() < 2) return;
	time += Clock().frameTime;
	const std::size_t next = (current + 1) % frames.size();
	// Called before the time check, so the next frame's pages are requested throughout the current
	// delay.
	if (!PrepareToDraw(frames[next]) || time < delays[current]) return;
	current = next;
	time = 0;
	object().Find<Image>()->SetSprite(frames[current]);
}

} // namespace velmora::Popups
