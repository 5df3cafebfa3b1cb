#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/engine/math/Geometry.h"

namespace velmora {
class Label;
}

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;

// Announces a feature that has just been unlocked. On closing, its icon flies to the button that opens the feature.
class FeatureUnlockFtuePopupView final : public BaseAnimatedPopupView {
public:
	// Without a provider, the template's own icon is shown.
	void Setup(
		std::shared_ptr<IAsyncSpriteProvider> iconProvider, std::string_view nameKey, std::string_view descriptionKey);
	// Fades out everything else at the same time.
	void AnimateIconFlyToPosition(const Vector3& target);
	bool iconFlyCompleted() const { return iconFlyCompleted_; }

	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<AsyncImage> featureIcon;
	Ref<Label> featureNameText;
	Ref<Label> featureDescriptionText;
	Ref<Group> popupContentGroup;
	Ref<Object> rays;
	float flyDelay = 0.3f;      // seconds in which the icon pops out
	float flyDuration = 0.8f;   // seconds in which it flies and shrinks
	float flyDeviation = 0.65f; // bend of the path, in tenths of the screen's width
	float flyRadius = 0.06f;    // of the pop, in screen widths
	bool iconFlyCompleted_ = false;
};

} // namespace critters
