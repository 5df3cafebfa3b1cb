#pragma once

#include "velmora/engine/picture/Image.h"

namespace velmora::Popups {

// Plays an animated image in an endless loop.
class GifController : public Component {
public:
	void Setup(std::vector<Sprite> frames, std::vector<float> delays);
	std::size_t currentFrame() const { return current; }

	void OnUpdate() override;

private:
	std::vector<Sprite> frames;
	std::vector<float> delays;
	std::size_t current = 0;
	double time = 0; // since the last frame change
};

// Requests the sprite's texture and returns whether it is loaded. Textures are streamed, so showing a frame earlier
// would flicker.
bool PrepareToDraw(const Sprite& sprite);

} // namespace velmora::Popups
