#pragma once

#include "engine/picture/Image.h"

namespace Velmora::Popups {

// Plays the frames of an animated picture in its object's image, each for its own delay, in an endless loop.
class GifController : public Component {
public:
	void Setup(std::vector<Sprite> frames, std::vector<float> delays);
	std::size_t currentFrame() const { return current; }

	void OnUpdate() override;

private:
	std::vector<Sprite> frames;
	std::vector<float> delays;
	std::size_t current = 0;
	double time = 0; // since the frame changed
};

// Textures are streamed. This asks for the sprite's and tells whether it is there; shown earlier, it would flicker.
bool PrepareToDraw(const Sprite& sprite);

} // namespace Velmora::Popups
