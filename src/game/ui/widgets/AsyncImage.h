#pragma once

#include "game/icons/IAsyncSpriteProvider.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Image.h"

namespace velmora {
class Ratio;
}

namespace critters {

// An image that is loaded asynchronously. It shows the provider's sprite once that is loaded, and until then the
// provider's fallback or the template's sprite. Changes fade in. SetSprite bypasses the provider.
class AsyncImage : public Image {
public:
	Ref<Ratio> aspectRatioFitter; // optional; follows the sprite's aspect ratio

	// Null hides the image. Setting the same provider again does nothing.
	void SetProvider(std::shared_ptr<IAsyncSpriteProvider> provider);
	// Hides the image, but keeps the provider.
	void Hide();
	// From now on changes are shown without a fade.
	void DisableFade();
	// Raised when a sprite has faded in.
	IEventBinder<>& onSpriteLoaded() { return spriteLoaded; }

	void List(Members& m) override;
	void OnCreated() override { RememberTemplate(); }
	void OnDisabled() override { fadeTween.CompleteAndKill(); }
	void OnDestroyed() override { Unbind(); }

private:
	void RememberTemplate();
	void ApplySprite(const Sprite& picture);
	void Unbind();
	void FadeIn();
	void FadeOut();

	std::shared_ptr<IAsyncSpriteProvider> spriteProvider;
	Token binding;
	Sprite defaultSprite;
	std::optional<float> originalAlpha;
	Tween fadeTween;
	BindableEvent<> spriteLoaded;
	bool fadeEnabled = true;
};

} // namespace critters
