#pragma once

#include "game/ui/transitions/CloudTransitionView.h"

// The view of a popup that comes and goes behind clouds.
class CloudPopupTransitionView : public Component {
public:
	Ref<CloudTransitionView> clouds;
	Ref<Group> canvasGroup; // the content

	void ShowCloud(std::function<void()> onComplete);
	void HideCloud(bool showContent, std::function<void()> onComplete);

	void List(Members& m) override;
	void OnCreated() override { canvasGroup->SetAlpha(0); }
};
