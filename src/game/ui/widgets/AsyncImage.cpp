/*
 * Shows the sprite of a provider and fades the image in and out. SetProvider exchanges the binding
 * and applies what is available at once; later sprites reach ApplySprite through the binding. Both
 * directions share one tween, and each fade completes the previous one first. RememberTemplate
 * must run before the first change, as it records the alpha and the sprite to return to.
 */
#include "game/ui/widgets/AsyncImage.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Ratio.h"

namespace critters {

namespace {

constexpr double FadeInTime = 0.22; // seconds
constexpr double FadeOutTime = 0.01;

} // namespace

void AsyncImage::List(Members& m) {
	Image::List(m);
	m.Optional("aspectRatioFitter", aspectRatioFitter);
}

// The parent view is created first, and may set a provider before OnCreated runs here.
void AsyncImage::RememberTemplate() {
	if (originalAlpha) return;
	// A template with alpha 0 would never become visible, so it counts as 1. An alpha of 0.5 is
	// kept, and FadeIn then stops at 0.5.
	originalAlpha = alpha() == 0 ? 1 : alpha();
	defaultSprite = sprite();
	if (!defaultSprite) SetAlpha(0);
}

void AsyncImage::SetProvider(std::shared_ptr<IAsyncSpriteProvider> provider) {
	if (!exists() || provider == spriteProvider) return;
	RememberTemplate();
	// If a sprite is at hand below, FadeIn completes this fade at once and starts from alpha 0.
	if (spriteProvider) FadeOut();
	Unbind();
	spriteProvider = std::move(provider);
	if (!spriteProvider) return;
	binding = spriteProvider->Bind(this, &AsyncImage::ApplySprite);
	const Sprite provided = spriteProvider->sprite();
	ApplySprite(provided ? provided : defaultSprite);
}

void AsyncImage::Hide() {
	RememberTemplate();
	FadeOut();
}

void AsyncImage::DisableFade() {
	fadeEnabled = false;
	fadeTween.CompleteAndKill();
}

void AsyncImage::ApplySprite(const Sprite& picture) {
	if (!exists()) return;
	if (!picture) return FadeOut();
	if (aspectRatioFitter) aspectRatioFitter->SetRatio(picture.width() / picture.height());
	FadeIn();
	SetSprite(picture);
}

void AsyncImage::Unbind() {
	if (binding) std::exchange(binding, nullptr)->Dispose();
	spriteProvider = nullptr;
}

void AsyncImage::FadeIn() {
	fadeTween.CompleteAndKill();
	// The alpha jumps to its target here, and spriteLoaded is not triggered.
	if (!isActive() || !fadeEnabled) return SetAlpha(*originalAlpha);
	fadeTween = FadeTo(*this, *originalAlpha, FadeInTime);
	fadeTween.WhenCompleted(WhileAlive(this, [this] { spriteLoaded.Trigger(); }));
}

void AsyncImage::FadeOut() {
	fadeTween.CompleteAndKill();
	if (!isActive() || !fadeEnabled) return SetAlpha(0);
	fadeTween = FadeTo(*this, 0, FadeOutTime);
}

} // namespace critters
