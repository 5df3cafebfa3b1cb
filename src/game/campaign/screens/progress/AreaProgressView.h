#pragma once

#include "game/campaign/AreaIndex.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class Image;
class Object;
class Slider;
} // namespace velmora

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;

// A progress bar from 0 to 100 that leads to the boss. The party leader's picture walks along it.
class AreaProgressView : public Component {
public:
	Ref<Image> progressFillImage;
	Ref<AsyncImage> critterImage;
	Ref<AsyncImage> critterOutlineImage;
	Ref<Slider> progressSlider;
	Ref<Object> critterHolder;
	Ref<Object> startPositionReference;
	Ref<Object> endPositionReference;

	void Show();
	void Hide();
	void SetSpriteProvider(const std::shared_ptr<IAsyncSpriteProvider>& provider);
	// Flashes red when progress is lost within a stage. The task is cancelled by the next call.
	Task<> SetProgress(std::int32_t newProgress, const AreaIndex& stageToPresent, CancellationToken cancellation);

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	float MarkerPosition(float progress) const;

	Color originalColor;
	std::optional<AreaIndex> presentedStage;
	Tween presentationTween;
	Tween motionSequence;
};

// The same bar, for AutoBossDefaultGameFlowController.
class AutoBossAreaProgressView final : public AreaProgressView {};

} // namespace critters
