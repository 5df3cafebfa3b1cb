#pragma once

#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/picture/Group.h"

namespace critters {

// The button of a tab. It can be selected or disabled, show a notification badge, and show a close symbol while its
// screen is open. Every part of its look is optional. A disabled tab still reports taps.
class TabButton : public UiButton {
public:
	Ref<AsyncImage> tabIcon;
	Ref<Label> label;
	Ref<Object> pipLayout;
	Ref<Object> selectedLayout;
	Ref<Object> disabledLayout;
	Ref<Object> closeLayout;
	Ref<Group> canvasGroup; // faded while the tab is disabled
	float disabledOpacity = 0.38f;
	Ref<ShinyMotionController> shinyMotionController;

	// Null hides the icon, an empty key the label.
	void SetData(std::shared_ptr<IAsyncSpriteProvider> spriteProvider, const std::string& tabKey);
	virtual void SetSelected(bool isSelected);

	void Enable();
	// Also removes the notification badge.
	void Disable();
	void SetAvailability(bool isAvailable) { isAvailable ? Enable() : Disable(); }
	// Reads and sets only the flag; Enable and Disable change the look too.
	bool disabled() const { return disabled_; }
	void SetDisabled(bool disabled) { disabled_ = disabled; }

	void HasNotifications(bool hasNotifications);
	void ShowCloseLayout() { SetCloseLayout(true); }
	void HideCloseLayout() { SetCloseLayout(false); }

	void List(Members& m) override;
	void OnCreated() override;

private:
	void SetLocked(bool locked);
	void SetCloseLayout(bool shown);
	void RefreshNotification();

	bool disabled_ = false;
	bool hasNotification = false;
};

} // namespace critters
