#pragma once

#include "game/events/Signal.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Button;
class Group;
class Image;
class Label;
class Object;
class ParticleSystem;
class Rectangle;
} // namespace velmora

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;
class INotificationData;

// The banner that slides down when a badge or a quest is completed. It darkens the game, shows the rewards one by one,
// stays for a while, and slides out. It takes taps only while it stands still.
class NotificationCelebrationView final : public Component {
public:
	using Notification = std::shared_ptr<const INotificationData>;
	using Callback = std::function<void()>;

	Ref<Rectangle> bannerContainer;
	Ref<Button> bannerButton;
	Ref<Image> backgroundOverlay;
	Ref<Image> notificationIcon;
	Ref<AsyncImage> badgeTierIcon;
	Ref<Label> notificationTitle;
	Ref<Label> notificationDescription;
	Ref<Object> rewardsContainer;
	TemplateRef rewardCellPrefab;
	Ref<Object> newPip;
	Sprite defaultQuestIcon;
	Ref<Object> celebrationParticlesHolder;
	Ref<ParticleSystem> celebrationParticles;
	Ref<Group> canvasGroup;
	float slideInDuration = 0.25f;
	float bannerHoldDuration = 3;
	float slideOutDuration = 0.4f;
	float backgroundFadeDuration = 0.3f;
	float rewardPopDelay = 0.1f;
	float rewardPopDuration = 0.3f;
	Easing slideInEase = Easing::OutSine;
	Easing slideOutEase = Easing::Linear;
	Easing rewardPopEase = Easing::InSine;
	Color backgroundOverlayColor{0, 0, 0, 0.3f};

	// Raised with the notification after a tap on the banner. The banner is already being dismissed then.
	Signal<Notification> onBannerClicked;

	void SetNotificationData(Notification data);
	// An empty sprite keeps the present icon.
	void SetNotificationIcon(const Sprite& sprite);
	void SetBadgeTierIcon(std::shared_ptr<IAsyncSpriteProvider> provider);
	void SetRewardCells(const std::vector<AdvancedImageCellData>& cells);
	void PlayCelebration(Callback onComplete);
	// Skips to the slide-out animation.
	void DismissCelebration(Callback onComplete);
	// Hides the banner without animation and without calling onComplete.
	void DismissCelebrationImmediately();

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { celebrationSequence.Kill(); }

private:
	void OnBannerPressed();
	void ResetToInitialState();
	void AppendSlideIn(Sequence& sequence);
	void AppendRewardsPop(Sequence& sequence) const;
	void FinishWithSlideOut(Sequence sequence, Callback onComplete);

	Notification currentNotificationData;
	Tween celebrationSequence;
	Vector2 visiblePosition;
	Vector2 hiddenPosition;
};

} // namespace critters
