#pragma once

#include "base/events/BindableEvent.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Image.h"
#include "game/icons/IAsyncSpriteProvider.h"

class Ratio;

// An image whose picture may still be loading. It shows the provider's sprite as soon as there is one, until then the
// provider's fallback or the sprite of its template, and fades each change in. SetSprite bypasses all that.
class AsyncImage : public Image {
public:
	Ref<Ratio> aspectRatioFitter; // if there is one, it follows the picture

	// Null hides the picture. The present provider once more changes nothing.
	void SetProvider(std::shared_ptr<IAsyncSpriteProvider> provider);
	// The provider stays.
	void Hide();
	// From now on every change shows at once.
	void DisableFade();
	// A fade-in has ended.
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
