#pragma once

#include "engine/picture/Group.h"
#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"

// A button that stands for a tab. It can be selected, locked, call for attention with a pip, and, while its own screen
// is open, offer to close it. Every part of its look may be left out. A locked tab still reports its taps.
class TabButton : public UiButton {
public:
	Ref<AsyncImage> tabIcon;
	Ref<Label> label;
	Ref<Object> pipLayout;
	Ref<Object> selectedLayout;
	Ref<Object> disabledLayout;
	Ref<Object> closeLayout;
	Ref<Group> canvasGroup; // fades while the disabled layout shows
	float disabledOpacity = 0.38f;
	Ref<ShinyMotionController> shinyMotionController;

	// Null hides the icon, a blank key the label.
	void SetData(std::shared_ptr<IAsyncSpriteProvider> spriteProvider, const std::string& tabKey);
	virtual void SetSelected(bool isSelected);

	void Enable();
	// It forgets its notification.
	void Disable();
	void SetAvailability(bool isAvailable) { isAvailable ? Enable() : Disable(); }
	// The flag alone, without the look.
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
