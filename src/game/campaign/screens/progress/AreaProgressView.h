#pragma once

#include "engine/math/Color.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "game/campaign/AreaIndex.h"

class AsyncImage;
class IAsyncSpriteProvider;
class Image;
class Object;
class Slider;

// The way to the boss: a bar from 0 to 100 along which the party's leader walks.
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
	// Progress lost within one stage flashes red. The task is cancelled when the next change replaces this one.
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

// The same bar, for a flow that challenges bosses by itself.
class AutoBossAreaProgressView final : public AreaProgressView {};
