#pragma once

#include "game/critters/screens/information/CharacterInfoBaseView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/events/BindableEvent.h"

namespace velmora {
class Slider;
}

namespace critters {

class AsyncImage;
class CharacterInformationView;
class DynamicStatsView;
class NewCharacterHandler;
class RankStars;

// A summary of a critter, with buttons to train and to lock it. Its lower half can switch to the critter's battle
// stats. The host calls Setup and handles the two events.
class CharacterTrainView final : public CharacterInfoBaseView {
public:
	IEventBinder<>& onUpgradeButtonPressed() { return upgradeButton->clicked(); }
	// Raised with the state that the player wants.
	IEventBinder<bool>& onLockPressed() { return lockPressed; }

	void Setup(std::shared_ptr<NewCharacterHandler> critter);
	void SetLevel(std::int32_t level);
	void SetMaxXpValue(std::int64_t value) { maxXpValue = value; }
	void SetXpValue(std::int64_t value);
	void SetPowerScore(float powerScore);
	void SetRank(std::int32_t rank);
	void SetLockState(bool isLocked);
	void SetUpgradeButtonState(bool canRemoveCritters) { upgradeButton->SetInteractable(canRemoveCritters); }
	void SetNotification(bool show) { notificationPip->SetActive(show); }

	void SwitchDynamicStats() { SetDynamicStatsState(!showingDynamic); }
	void SwitchDynamicStatsOff() { SetDynamicStatsState(false); }
	void SetDynamicStatsState(bool state);

	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<CharacterInformationView> information;
	Ref<RankStars> rankStars;
	Ref<AsyncImage> characterImage;
	Ref<Label> characterLevelLabel;
	Ref<Label> characterPowerValueLabel;
	Ref<Label> xpValueLabel;
	Ref<Slider> xpSlider;
	Ref<UiButton> upgradeButton;
	Ref<UiButton> lockButton;
	Ref<UiButton> dynamicStatsButton;
	Ref<Object> dynamicStatsCloseLayout;
	Ref<Object> notificationPip;
	Ref<Object> lockedLayout;
	Ref<Object> unlockedLayout;
	Ref<Object> bottomRegion;
	Ref<DynamicStatsView> dynamicStatsView;

	std::shared_ptr<NewCharacterHandler> character;
	std::int64_t maxXpValue = 0;
	bool locked = false;
	bool showingDynamic = false;
	BindableEvent<bool> lockPressed{true};
};

} // namespace critters
