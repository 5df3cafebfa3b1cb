#pragma once

#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/Slider.h"

namespace critters {

// One daily quest: what to do, how far it is, its reward, and a button to collect that or to go where it is earned.
class QuestCellView : public Component {
public:
	// For a Time quest, score and target are in seconds.
	enum class ScoreType { Undefined, Numeric, Time };

	void UpdateCell(std::string_view questKey, std::shared_ptr<IAsyncSpriteProvider> questIcon,
		std::int64_t rewardAmount, std::int64_t score, std::int64_t targetScore, ScoreType type, bool isCollected,
		bool hasNavigation);
	void UpdateProgress(std::int64_t score);
	void IncreaseProgress();
	// Changes only the progress text, not the bar: "3/5", or "01:35/05:00" for a time.
	void SetScore(std::int64_t current, std::int64_t max);

	void SetCollectedState();
	void UnsetCollectedState();
	void PlayCollectAnimation() { shinyMotionController->ShineOnce(); }

	bool collectable() const { return collectButton->isActive() && collectButton->interactable(); }
	// Where on the screen the reward's flight begins.
	Object& trailOrigin() const { return rewardIconAsync->object(); }
	IEventBinder<>& onCollect() { return collectButton->clicked(); }
	IEventBinder<>& onGo() { return goButton->clicked(); }

	void List(Members& m) override;

private:
	enum class Region { None, InProgress, Collectable };
	void ShowRegion(Region region);
	void ShowCollectedMarks(bool shown);
	void PaintBar(bool isCompleted);

	Ref<Label> title;
	Ref<Label> rewardAmountText;
	Ref<Label> progressLabel;
	Ref<AsyncImage> rewardIconAsync;
	Ref<Object> checkmark;
	Ref<Object> collectedFG;
	ScoreType scoreType = ScoreType::Numeric;
	std::int64_t target = 0; // kept as an integer, because the slider's float would round large scores
	Ref<Slider> progress;
	Ref<Image> progressFill;
	Ref<Image> progressFillBG;
	Ref<Button> collectButton;
	Ref<Button> goButton;
	Ref<Object> inProgressRegion;
	Ref<Object> collectableRegion;
	Color inProgressColorLight;
	Color completedColorLight;
	Color inProgressColorDark;
	Color completedColorDark;
	Ref<ShinyMotionController> shinyMotionController;
};

} // namespace critters
